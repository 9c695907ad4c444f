#include "PlayerConsents.h"

#include "cloud/content/ISystemContentLoader.h"
#include "foundation/time/clock.h"

#include <algorithm>

void PlayerConsentRegistry::AddConsent(IPlayerConsent& playerConsent) {
    consents_.push_back(&playerConsent);
    std::ranges::stable_sort(consents_, std::greater(), &IPlayerConsent::GetPriority);
}

Routine PlayerConsentsPresenter::Show() {
    co_yield OnExit([this] { isAsking_ = false; });
    for (IPlayerConsent* const consent : registry_.GetConsents()) {
        if (!consent->ShouldShow()) continue;
        isAsking_ = true;
        co_yield consent->Show();
        isAsking_ = false;
    }
    lastFrame_ = frameClock.frame;
}

bool PlayerConsentsPresenter::HasAsked() const {
    return lastFrame_ && frameClock.frame > *lastFrame_;
}

PlayerConsentClientSystem::PlayerConsentClientSystem(
    IPlayerConsentsPresenter& playerConsentsPresenter, ISystemContentLoader& systemContentLoader) {
    systemContentLoader.RegisterInitializer("PlayerConsent", playerConsentsPresenter.Show());
}
