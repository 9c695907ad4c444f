// The streak's configuration. The first entry of `tiers` is tier 1. The views in content/WinStreak/
// are made for three tiers: with a fourth, their bars would show "4/3".
#pragma once
#include "IWinStreak.h"

struct WinStreakConfig {
    bool featureEnabled = false;
    int unlocksAtMainProgression = 0;
    std::vector<TierRewards> tiers;
    int refillCost = 0;

    void Members(MemberList& m) {
        m("Enabled", featureEnabled, "Is feature enabled");
        // The space at the end is part of the key.
        m("UnlocksAtMainProgression ", unlocksAtMainProgression,
          "The feature unlocks at main progression number X. It is one less that whats presented "
          "to the player.");
        m("Tiers", tiers, "Tier rewards.");
        m("Refill", refillCost, AtLeast(0, "Refill cost after failing a level"));
    }
};

// The items that a tier can bring.
struct AllowedWinStreakItems {
    static std::vector<std::string> GetIdStrings();
};
