// The maximum number of lives that regenerate.
#pragma once
#include "IMaxLivesRegistry.h"

#include <vector>

class MaxLives : public IMaxLivesRegistry {
public:
    Event<> MaxLivesChanged;  // also raised if the number stays the same

    void RegisterMaxLivesProvider(IMaxLivesProvider& provider) override {
        providers_.push_back(&provider);
    }
    void Initialize();  // call this once boot has completed; until then the maximum is 0
    int MaxLivesCount() const { return maxLivesCount_; }
    void Refresh() {  // call this when the configuration has changed
        if (!changed_.empty()) Update();
    }

private:
    void Update();

    std::vector<IMaxLivesProvider*> providers_;
    std::vector<Connection> changed_;
    int maxLivesCount_ = 0;
};
