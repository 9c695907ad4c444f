// The "QuickRefillConfig" section of the configuration.
#pragma once
#include "economy/grants/GameItemId.h"

struct QuickRefillConfig {
    bool Enabled = false;
    std::string AnalyticTag = "QuickRefill";
    std::string IAPIdentifier;  // "refill1", as in IAPConfig
    GameItemsPackage Rewards;   // "Moves" are for the current level

    void Members(MemberList& m) {
        m("Enabled", Enabled, {"Is the quick refill feature enabled"});
        m("AnalyticTag", AnalyticTag, {"The analytic tag for the quick refill feature"});
        m("iapIdentifier", IAPIdentifier, {"The IAP identifier for the price"});
        m("Rewards", Rewards);
    }
};
