// What is given together, and what it looks like before it is opened. Documents name the class.
#pragma once
#include "economy/grants/GameItemId.h"

struct RewardPackage {
    GameItemsPackage gameItemsPackage;

    virtual ~RewardPackage() = default;
    virtual void Members(MemberList& m) { m("Reward", gameItemsPackage); }
};

NAMED_ENUM(PresentStyle, Blue, Mystery, Orange, Pink, Yellow)

// A parcel. A single item with an icon of its own needs none.
struct PresentsRewardPackage : RewardPackage {
    PresentStyle style = PresentStyle::Mystery;
    bool usePresentForSingleRewardType = false;

    void Members(MemberList& m) override {
        RewardPackage::Members(m);
        m("Style", style);
        m("AlwaysPres", usePresentForSingleRewardType);
    }
};
