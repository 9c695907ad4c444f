// What a season holds, as the calendar says it: stages with a reward in each row, and the passes
// that are for sale.
#pragma once
#include "economy/grants/GameItemId.h"

#include <memory>
#include <optional>

// ---------------------------------------------------------------- as the rules know it
struct SeasonPassReward {
    int Tier = 0;  // the row: 0 is for everybody
    GameItemsPackage GameItems;
};

struct SeasonPassStageSetup {
    int StageNumber = 0;
    int RequiredPoints = 0;  // from the start of the season on
    std::vector<SeasonPassReward> Rewards;
};

struct SeasonPassPurchaseAvailability {
    int FromStage = 0, ToStage = 0;  // not at that one any more
    float Days = 0;                  // nobody asks for it
};

struct SeasonPassPurchaseSetup {
    std::string PurchaseIdentifier;  // the store's product
    std::optional<std::vector<int>> TiersUnlocked;
    int StagesProgressed = 0;  // so many stages more
    std::optional<SeasonPassPurchaseAvailability> Availability;
};

// ---------------------------------------------------------------- as documents write it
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
    int RequiredPoints = 0;  // from the stage before on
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

// Each of them unlocks the second row.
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

// ---------------------------------------------------------------- whether it can be played
// Everything counts on stages 0, 1, 2 … whose points never fall, each with its rows 0, 1 … in
// order. This says what is wrong in one sentence, or nothing.
std::string FaultOf(const std::vector<SeasonPassStageSetup>& stages);
// Those before the first fault: so a season that runs goes on, whatever the service sends.
std::vector<SeasonPassStageSetup> SoundPartOf(std::vector<SeasonPassStageSetup> stages);
