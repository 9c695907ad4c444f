#include "MaxLives.h"

#include <algorithm>

void MaxLives::Initialize() {
    Update();
    for (IMaxLivesProvider* const provider : providers_)
        changed_.push_back(provider->MaxLivesChanged.Connect([this] { Update(); }));
}

void MaxLives::Update() {
    int most = 1;
    for (const IMaxLivesProvider* const provider : providers_)
        most = std::max(most, provider->GetMaxLives());
    maxLivesCount_ = most;
    MaxLivesChanged.Raise();
}
