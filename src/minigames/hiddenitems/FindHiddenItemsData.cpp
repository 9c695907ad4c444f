#include "FindHiddenItemsData.h"

#include "foundation/collections/contains.h"

void FindHiddenItemsConfig::Members(MemberList& m) {
    m("FeatureEnabled", FeatureEnabled, "Is feature enabled");
    m("UnlocksAtLevel", UnlocksAtLevel, "Level progress required for feature");
}

void FindHiddenItemsRewardTier::Members(MemberList& m) {
    m("label", Label, "Only used in Dashboard");
    m("rewards", Rewards, "Rewards for completing the Tier");
}

void FindHiddenItemsGameboardState::Members(MemberList& m) {
    m("done", IsDone);
    m("ob", Obstacles);
    m("h", Hash);
}

void FindHiddenItemsInstanceCustomData::Members(MemberList& m) {
    FeatureInstanceCustomData::Members(m);
    m("ct", CurrentTierIndex, AtLeast(0));
    m("tc", TiersClaimed, AtLeast(0));
    m("gbs", GameboardState);
}

// The board belongs to its tier. Of one tier the cloud's counts, if it has any.
void FindHiddenItemsFeatureHandler::MergeFeatureInstanceStates(
    FindHiddenItemsInstanceCustomData& toMerge, const FindHiddenItemsInstanceCustomData& current,
    const FindHiddenItemsInstanceCustomData& cloud) const {
    const bool isCurrentFurther = current.CurrentTierIndex > cloud.CurrentTierIndex;
    const bool areEqual = current.CurrentTierIndex == cloud.CurrentTierIndex;
    toMerge.CurrentTierIndex = std::max(current.CurrentTierIndex, cloud.CurrentTierIndex);
    toMerge.GameboardState = isCurrentFurther || (areEqual && !cloud.GameboardState)
                                 ? current.GameboardState
                                 : cloud.GameboardState;
    toMerge.TiersClaimed = cloud.TiersClaimed;
    for (const int tier : current.TiersClaimed)
        if (!Contains(toMerge.TiersClaimed, tier)) toMerge.TiersClaimed.push_back(tier);
}
