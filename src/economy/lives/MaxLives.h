// Up to how many lives come back.
#pragma once
#include "IMaxLivesRegistry.h"

#include <vector>

class MaxLives : public IMaxLivesRegistry {
public:
    Event<> MaxLivesChanged;  // perhaps to the same number

    void RegisterMaxLivesProvider(IMaxLivesProvider& provider) override {
        providers_.push_back(&provider);
    }
    void Initialize();  // once boot has completed: until then the number is 0
    int MaxLivesCount() const { return maxLivesCount_; }
    void Refresh() {  // the settings are others
        if (!changed_.empty()) Update();
    }

private:
    void Update();

    std::vector<IMaxLivesProvider*> providers_;
    std::vector<Connection> changed_;
    int maxLivesCount_ = 0;
};
