#include "BattleRoyaleData.h"

#include "foundation/records/json_serializer.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

void BattleRoyaleConfig::Members(MemberList& m) {
    m("FeatureEnabled", FeatureEnabled, "Is feature enabled");
    m("UnlocksAtLevel", UnlocksAtLevel, "Level progress required for feature");
}

// ---------------------------------------------------------------- the precalculated list
void FinalPlayersAmountWeight::Members(MemberList& m) {
    m("amountOfPlayers", AmountOfPlayers);
    m("weight", Weight);
}

void WeightRange::Members(MemberList& m) {
    m("minWeight", MinWeight);
    m("maxWeight", MaxWeight);
}

void LevelTypeEliminationWeights::Members(MemberList& m) {
    m("levelType", LevelType);
    m("weightRange", WeightRange);
}

void EliminationAlgorithmPrecalculatedSettings::Members(MemberList& m) {
    m("finalPlayersAmount", FinalPlayersAmounts);
    m("levelTypeEliminationWeights", LevelTypeEliminationWeights);
    m("progressEliminationWeightMultipliers", ProgressEliminationWeightMultipliers);
}

// ---------------------------------------------------------------- a run
void BattleRoyaleMetaData::Members(MemberList& m) {
    m("progressRequiredForCompletion", ProgressRequiredForCompletion);
    m("startingNumberOfPlayers", StartingNumberOfPlayers);
    m("cooldownTimerEnabled", CooldownTimerEnabled);
    m("cooldownTimeDuration", CooldownTimeDuration);
    m("rewards", Rewards);
    m("usePrecalculatedAlgorithm", UsePrecalculatedAlgorithm);
    m("precalculatedSettings", EliminationAlgorithmPrecalculatedSettings);
    m("customSettings", CustomSettings);
}

std::string BattleRoyaleMetaData::FindProblem() const {
    if (ProgressRequiredForCompletion < 1) return "A sprint has no levels";
    if (StartingNumberOfPlayers < 1) return "There are no players";
    return Rewards.items.empty() ? "There is no prize" : "";
}

void BattleRoyaleInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("ps", ProgressionState);
    m("ca", CurrentAttempt, AtLeast(0));
    m("stt", Progress, AtLeast(0));
    m("cpc", NumberOfPlayersInCurrentRun, AtLeast(0));
    m("rc", RewardClaimed);
    m("patpm", PlayerAmountToProgressMap);
    m("gcd", GameCustomData);
}

std::string BattleRoyaleInstanceCustomData::ToText() const {
    constexpr int indent = 2;
    return Format(
        "Progression State: {0}\nProgress: {1}\nNumber of players: {2}\nCurrent Attempt: {3}\n"
        "Rewards Claimed: {4}\nGame Custom Data: {5}",
        NameOfChoice(ProgressionState), Progress, NumberOfPlayersInCurrentRun, CurrentAttempt,
        RewardClaimed, JsonSerializer::Encode(GameCustomData, indent));
}

bool BattleRoyaleFeatureHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                             const IUserSettings&) const {
    const auto state = run.GetCustomInstanceData<BattleRoyaleInstanceCustomData>();
    return state->RewardClaimed ||
           (state->Progress > 0 && state->ProgressionState != BattleRoyaleProgressionState::Failed);
}

// A completed sprint wins over any other; otherwise the running one with more progress wins. A
// prize that was paid on either device is never paid again.
void BattleRoyaleFeatureHandler::MergeFeatureInstanceStates(
    BattleRoyaleInstanceCustomData& toMerge, const BattleRoyaleInstanceCustomData& current,
    const BattleRoyaleInstanceCustomData& cloud) const {
    using enum BattleRoyaleProgressionState;
    const auto rank = [](const BattleRoyaleInstanceCustomData& sprint) {
        return sprint.ProgressionState == InProgress ? sprint.Progress : -1;
    };
    const bool isHere = current.ProgressionState == Completed,
               isThere = cloud.ProgressionState == Completed;
    toMerge = isHere || (!isThere && rank(current) > rank(cloud)) ? current : cloud;
    if (isHere && isThere) toMerge.RewardClaimed = current.RewardClaimed || cloud.RewardClaimed;
    if (Log::IsEnabled()) Log::Info(battleRoyaleLog, "Merged data:\n{0}", toMerge.ToText());
}
