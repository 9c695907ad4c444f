// The endless offer is a row of boxes that can go on forever. This is its metadata in the calendar,
// and its settings.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/records/members.h"

#include <optional>

// The "EndlessOffer" section of the configuration.
struct EndlessOfferConfig {
    int LevelRequired = 0;  // counted from 1
    bool Enabled = false;
    int GlobalCooldown = 0;  // seconds between two automatic pop-ups

    void Members(MemberList& m);
};

NAMED_ENUM(EndlessOfferTierPurchaseType, IAP, Coin, Free)

// One box.
struct EndlessOfferWidgetTierData {
    EndlessOfferTierPurchaseType PurchaseType = EndlessOfferTierPurchaseType::IAP;
    std::string PurchaseTypeData;  // the key of a product, or a number of coins
    std::vector<GameItemAmount> Rewards;
    int RewardChest = 0;  // the PresentStyle of the parcel that's shown for many rewards

    void Members(MemberList& m);
    std::optional<int> CoinPrice() const;  // nullopt if PurchaseTypeData isn't a valid number
};

struct EndlessOfferMetaData {
    std::vector<EndlessOfferWidgetTierData> DefaultTiers, LoopingTiers;
    struct ClientCustomSettings {
        std::string Theme;
        int OffersShown = 0;
        void Members(MemberList& m);
    } CustomSettings;
    std::string Theme;  // copied here for ThemedFeatureNameRetriever

    void Members(MemberList& m);
    void OnMembersRead() { Theme = CustomSettings.Theme; }

    // Returns the default tiers first, then the looping ones again and again. Null if there is no
    // box at this position.
    const EndlessOfferWidgetTierData* GetTier(int progress) const;
};
