// Items that are given together, and their look before they are unpacked. JSON documents name the
// derived class.
#pragma once
#include "economy/grants/GameItemId.h"

struct RewardPackage {
    GameItemsPackage gameItemsPackage;

    virtual ~RewardPackage() = default;
    virtual void Members(MemberList& m) { m("Reward", gameItemsPackage); }
};

// Add new styles at the end, because the calendar's endless offers contain their numbers, and raise
// the limit in EndlessOfferWidget.cpp.
NAMED_ENUM(PresentStyle, Blue, Mystery, Orange, Pink, Yellow)

// Shown as a parcel. Most packages with a single item are shown as that item, unless
// usePresentForSingleRewardType is set.
struct PresentsRewardPackage : RewardPackage {
    PresentStyle style = PresentStyle::Mystery;
    bool usePresentForSingleRewardType = false;

    void Members(MemberList& m) override {
        RewardPackage::Members(m);
        m("Style", style);
        m("AlwaysPres", usePresentForSingleRewardType);
    }
};
