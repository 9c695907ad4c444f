/*
 * Names the stored and configured fields of the mail run, checks the tiers of a run, and joins two
 * copies of its state.
 */
#include "LevelRushData.h"

#include "foundation/collections/contains.h"
#include "foundation/text/format.h"

#include <tuple>

void LevelRushConfig::Members(MemberList& m) {
    m("FeatureEnabled", FeatureEnabled, "Is feature enabled");
    m("UnlocksAtLevel", UnlocksAtLevel, "Level progress required for feature");
    // The configured name differs from the field: the number applies to a whole street, not to one
    // level.
    m("AttemptsPerLevel", AttemptsPerTier,
      "Number of failures required for tier progress to be reset");
}

void LevelRushTier::Members(MemberList& m) {
    m("label", Label);
    m("numberOfLevels", NumberOfLevelsToComplete);
    m("rewards", Rewards);
}

std::string LevelRushMetaData::FindProblem() const {
    if (Tiers.empty()) return "There are no tiers";
    // Reports just the first faulty tier, counted from 1: a fault at index 1 reads "Tier 2 has no
    // levels".
    for (std::size_t i = 0; i < Tiers.size(); ++i)
        if (Tiers[i].NumberOfLevelsToComplete < 1) return Format("Tier {0} has no levels", i + 1);
    return {};
}

void LevelRushInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("ar", AttemptsRemaining, AtLeast(0));
    m("ct", CurrentTierIndex, AtLeast(0));
    m("stt", SuccessCurrentTier, AtLeast(0));
    m("tc", TiersClaimed, AtLeast(0));
}

bool LevelRushFeatureHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                          const IUserSettings&) const {
    const auto state = run.GetCustomInstanceData<LevelRushInstanceCustomData>();
    // Lost attempts alone don't count as progress.
    return state->CurrentTierIndex > 0 || state->SuccessCurrentTier > 0;
}

// The copy with more progress wins. A present that was claimed on either device is never given
// again.
void LevelRushFeatureHandler::MergeFeatureInstanceStates(
    LevelRushInstanceCustomData& toMerge, const LevelRushInstanceCustomData& current,
    const LevelRushInstanceCustomData& cloud) const {
    // Tuples compare from the left, so the street decides first: street 1 with 0 wins beats street
    // 0 with 2 wins.
    const auto reached = [](const LevelRushInstanceCustomData& state) {
        return std::tuple(state.CurrentTierIndex, state.SuccessCurrentTier,
                          state.TiersClaimed.size());
    };
    // A tie goes to the cloud copy.
    const bool isCurrentFurther = reached(current) > reached(cloud);
    const LevelRushInstanceCustomData& further = isCurrentFurther ? current : cloud;
    // Attempts come from the same copy as the position. toMerge must be a separate object from
    // both inputs, because its claims are cleared before theirs are read.
    toMerge = further;
    toMerge.TiersClaimed.clear();
    // Joins the claims without duplicates. If the further copy is at street 2 and has claimed 0,
    // and the other has claimed 1 and 0, the result is 0, 1.
    for (const auto* const state : {&further, isCurrentFurther ? &cloud : &current})
        for (const int tier : state->TiersClaimed)
            if (tier < further.CurrentTierIndex && !Contains(toMerge.TiersClaimed, tier))
                toMerge.TiersClaimed.push_back(tier);
}
