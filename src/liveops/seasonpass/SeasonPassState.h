// What the calendar says of a season, and what the player's document keeps of it.
#pragma once
#include "SeasonPassSetups.h"
#include "liveops/features/FeatureCustomData.h"

struct SeasonPassMetaData {
    std::shared_ptr<SeasonPassStagesSetups> StagesSetups;
    std::shared_ptr<SeasonPassPurchaseSetups> PurchaseSetups;
    std::string Theme;  // names a folder in content/Themes/SeasonPass
    void Members(MemberList& m);
};

// Of one season.
struct SeasonPassInstanceCustomData : FeatureInstanceCustomData {
    int AccumulatedPoints = 0;
    std::vector<std::string> RewardsCollected;  // "3-1": stage and row
    std::vector<int> LockedTiers;
    bool SeasonPassPurchased = false;
    bool IntroShown = false;
    // A paid pass has arrived, and nobody has been told yet. It lasts a frame, unless the game ends
    // right then.
    bool PurchaseIsUntold = false;
    void Members(MemberList& m) override;
};

// Paid for, but no season was on.
struct SeasonPassOwedItem {
    std::string PaymentId;  // made up here: merges know by it what they have already
    GameItemAmount Item;
    void Members(MemberList& m);
};

// Over all seasons.
struct SeasonPassTypeCustomData : FeatureTypeCustomData {
    std::vector<GameItemAmount> UnclaimedRewardsData;  // only while a season ends
    std::vector<SeasonPassOwedItem> Owed;              // the next season begins with it
    std::vector<std::string> SettledPayments;          // an old copy mustn't bring them back
    void Members(MemberList& m) override;
};
