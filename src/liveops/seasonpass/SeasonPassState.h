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

// Something that was paid for.
struct SeasonPassPayment {
    std::string PaymentId;  // made up here: merges know by it what they have already
    GameItemAmount Item;
    int Points = 0;           // of the stages that came along with a pass
    std::string Season = {};  // that has this pass; empty: it waits
    // It has brought presents, or may have elsewhere, or the end of its season has paid for it.
    bool IsUsedUp = true;
    void Members(MemberList& m);
};

// Over all seasons.
struct SeasonPassTypeCustomData : FeatureTypeCustomData {
    std::vector<GameItemAmount> UnclaimedRewardsData;  // only while a season ends
    std::vector<SeasonPassPayment> Owed;               // the next season begins with it
    std::vector<std::string> SettledPayments;          // an old copy mustn't bring them back
    // The passes that seasons have. Where two machines have paid for the same season, a merge owes
    // one of them. A pass from before they were noted counts as the same.
    std::vector<SeasonPassPayment> Passes;
    void Members(MemberList& m) override;
};
