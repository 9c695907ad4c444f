// The contents of a season in the calendar: stages with a reward in each row, and passes to buy.
#pragma once
#include "economy/grants/GameItemId.h"

#include <memory>
#include <optional>

// ---------------------------------------------------------------- for the rules
struct SeasonPassReward {
    int Tier = 0;  // the row: 0 is for everybody
    GameItemsPackage GameItems;
};

struct SeasonPassStageSetup {
    int StageNumber = 0;
    int RequiredPoints = 0;  // since the start of the season
    std::vector<SeasonPassReward> Rewards;
};

struct SeasonPassPurchaseAvailability {
    int FromStage = 0, ToStage = 0;  // ToStage is excluded
    float Days = 0;                  // not used
};

struct SeasonPassPurchaseSetup {
    std::string PurchaseIdentifier;  // the store's product
    std::optional<std::vector<int>> TiersUnlocked;
    int StagesProgressed = 0;  // number of extra stages
    std::optional<SeasonPassPurchaseAvailability> Availability;
};

// ---------------------------------------------------------------- in the calendar's format
struct SeasonPassStagesSetups {
    virtual ~SeasonPassStagesSetups() = default;
    virtual void Members(MemberList&) {}
    virtual std::vector<SeasonPassStageSetup> GetStageSetup() const = 0;
};

struct SeasonPassPurchaseSetups {
    virtual ~SeasonPassPurchaseSetups() = default;
    virtual void Members(MemberList&) {}
    virtual std::vector<SeasonPassPurchaseSetup> GetPurchaseSetups() const = 0;
};

struct SeasonPassClientStageSetup {
    int StageNumber = 0;
    int RequiredPoints = 0;  // since the previous stage
    GameItemsPackage FreeReward, PremiumReward;
    void Members(MemberList& m);
};

struct SeasonPassClientStagesSetups : SeasonPassStagesSetups {
    std::vector<SeasonPassClientStageSetup> StageSetup;
    void Members(MemberList& m) override;
    std::vector<SeasonPassStageSetup> GetStageSetup() const override;
};

struct SeasonPassClientPurchaseAvailability {
    int FromStage = 0, ToStage = 0;
    float DaysRemaining = 0;
    void Members(MemberList& m);
};

// Each pass unlocks the second row.
struct SeasonPassClientPurchaseSetup {
    std::string PurchaseIdentifier;
    int StagesProgressed = 0;
    std::optional<SeasonPassClientPurchaseAvailability> Availability;
    void Members(MemberList& m);
    SeasonPassPurchaseSetup GetPurchaseSetup() const;
};

struct SeasonPassClientPurchaseSetups : SeasonPassPurchaseSetups {
    std::vector<SeasonPassClientPurchaseSetup> PurchaseSetup;
    void Members(MemberList& m) override;
    std::vector<SeasonPassPurchaseSetup> GetPurchaseSetups() const override;
};

// ---------------------------------------------------------------- validation
// Other code relies on stages 0, 1, 2 … whose points never decrease, and which all have the same
// rows 0, 1 … in order. Returns a sentence that says what is wrong, or an empty string.
std::string FindError(const std::vector<SeasonPassStageSetup>& stages);
// Returns the stages before the first error, so that bad data doesn't stop a running season.
std::vector<SeasonPassStageSetup> ValidStagesOf(std::vector<SeasonPassStageSetup> stages);
