// A row of boxes that never ends: what the calendar says of it, and its settings.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/records/members.h"

#include <optional>

// The section "EndlessOffer" of the configuration.
struct EndlessOfferConfig {
    int LevelRequired = 0;  // counted from 1
    bool Enabled = false;
    int GlobalCooldown = 0;  // seconds between two times that it comes by itself

    void Members(MemberList& m);
};

NAMED_ENUM(EndlessOfferTierPurchaseType, IAP, Coin, Free)

// One box.
struct EndlessOfferWidgetTierData {
    EndlessOfferTierPurchaseType PurchaseType = EndlessOfferTierPurchaseType::IAP;
    std::string PurchaseTypeData;  // the key of a product, or a number of coins
    std::vector<GameItemAmount> Rewards;
    int RewardChest = 0;  // the PresentStyle of the parcel that stands for many things

    void Members(MemberList& m);
    std::optional<int> CoinPrice() const;  // none: what is written there is no number
};

struct EndlessOfferMetaData {
    std::vector<EndlessOfferWidgetTierData> DefaultTiers, LoopingTiers;
    struct ClientCustomSettings {
        std::string Theme;
        int OffersShown = 0;
        void Members(MemberList& m);
    } CustomSettings;
    std::string Theme;  // the same, for those who look for it here

    void Members(MemberList& m);
    void OnMembersRead() { Theme = CustomSettings.Theme; }

    // First the boxes that come once, then the others, again and again. Null: there is none.
    const EndlessOfferWidgetTierData* GetTier(int progress) const;
};
