#include "SeasonPassSetups.h"

#include "foundation/text/format.h"

#include <algorithm>

void SeasonPassClientStageSetup::Members(MemberList& m) {
    m("sn", StageNumber, "Starting from 0");
    m("rp", RequiredPoints, "Relative number of points required to unlock stage");
    m("fr", FreeReward);
    m("pr", PremiumReward);
}

void SeasonPassClientStagesSetups::Members(MemberList& m) { m("ss", StageSetup); }

void SeasonPassClientPurchaseAvailability::Members(MemberList& m) {
    m("fs", FromStage, "Which stage this purchase will be available from");
    m("ts", ToStage, "The first stage at which it's no longer available");
    m("d", DaysRemaining);
}

void SeasonPassClientPurchaseSetup::Members(MemberList& m) {
    m("pi", PurchaseIdentifier, "IAP that will give the player access to the PREMIUM Season Pass");
    m("sp", StagesProgressed,
      "Sets how many stages the player will progress buy buying this purchase");
    m("a", Availability, "(Optional) Define when this purchase will be available for buying");
}

void SeasonPassClientPurchaseSetups::Members(MemberList& m) { m("ps", PurchaseSetup); }

// ---------------------------------------------------------------- conversion
// If the sum doesn't fit into an int, returns the nearest one that does.
static int AddClamped(int total, int more) {
    return int(std::clamp(std::int64_t(total) + more, std::int64_t(std::numeric_limits<int>::min()),
                          std::int64_t(std::numeric_limits<int>::max())));
}

std::vector<SeasonPassStageSetup> SeasonPassClientStagesSetups::GetStageSetup() const {
    std::vector<SeasonPassStageSetup> stages;
    int total = 0;
    for (const SeasonPassClientStageSetup& one : StageSetup) {
        total = AddClamped(total, one.RequiredPoints);
        stages.push_back({one.StageNumber, total, {{0, one.FreeReward}, {1, one.PremiumReward}}});
    }
    return stages;
}

SeasonPassPurchaseSetup SeasonPassClientPurchaseSetup::GetPurchaseSetup() const {
    SeasonPassPurchaseSetup setup{PurchaseIdentifier, {{1}}, StagesProgressed, {}};
    if (Availability)
        setup.Availability = {Availability->FromStage, Availability->ToStage,
                              -Availability->DaysRemaining};
    return setup;
}

std::vector<SeasonPassPurchaseSetup> SeasonPassClientPurchaseSetups::GetPurchaseSetups() const {
    std::vector<SeasonPassPurchaseSetup> setups;
    for (const SeasonPassClientPurchaseSetup& one : PurchaseSetup)
        setups.push_back(one.GetPurchaseSetup());
    return setups;
}

// ---------------------------------------------------------------- validation
// Returns what is wrong with this stage, or an empty string.
static std::string FindErrorAt(const std::vector<SeasonPassStageSetup>& stages, std::size_t i) {
    const SeasonPassStageSetup& stage = stages[i];
    if (stage.StageNumber != int(i))
        return Format("there is a stage {0} in place of stage {1}", stage.StageNumber, i);
    if (stage.RequiredPoints < (i ? stages[i - 1].RequiredPoints : 0))
        return Format("stage {0} needs fewer points than the one before", i);
    for (std::size_t tier = 0; tier < stage.Rewards.size(); ++tier)
        if (stage.Rewards[tier].Tier != int(tier))
            return Format("the rewards of stage {0} are out of order", i);
    if (stage.Rewards.size() != stages.front().Rewards.size())
        return Format("stage {0} has a different number of rewards than the first one", i);
    return "";
}

std::string FindError(const std::vector<SeasonPassStageSetup>& stages) {
    if (stages.empty()) return "there is no stage";
    for (std::size_t i = 0; i < stages.size(); ++i)
        if (std::string fault = FindErrorAt(stages, i); !fault.empty()) return fault;
    return "";
}

std::vector<SeasonPassStageSetup> ValidStagesOf(std::vector<SeasonPassStageSetup> stages) {
    std::size_t sound = 0;
    while (sound < stages.size() && FindErrorAt(stages, sound).empty()) ++sound;
    stages.resize(sound);
    return stages;
}
