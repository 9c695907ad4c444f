#include "FindHiddenItemsData.h"

#include "economy/items/InventoryItem.h"
#include "economy/items/InventoryService.h"
#include "foundation/collections/contains.h"
#include "persistence/settings/IUserSettings.h"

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

// The number of heaps swept on this board. -1 if there is no board, or if it's done: it then
// belongs to the previous tier.
static std::ptrdiff_t CountSweptHeaps(const std::optional<FindHiddenItemsGameboardState>& board) {
    return board && !board->IsDone ? std::ranges::count(board->Obstacles, false) : -1;
}

bool FindHiddenItemsFeatureHandler::HasProgress(const ActivatedFeatureInstanceData& run,
                                                const IUserSettings& document) const {
    const auto state = run.GetCustomInstanceData<FindHiddenItemsInstanceCustomData>();
    const int brooms = document.GetSettings<Inventory::PersistableState>()->Get(
        InventoryItem::FindHiddenItemsObstacleRemover);
    return state->CurrentTierIndex > 0 || CountSweptHeaps(state->GameboardState) > 0 ||
           brooms != FindHiddenItemsConstants::OBSTACLE_REMOVER_AMOUNT;
}

// The board of the higher tier wins. In the same tier, the board with more swept heaps wins, and
// the brooms used on the other one come back.
void FindHiddenItemsFeatureHandler::MergeFeatureInstanceStates(
    FindHiddenItemsInstanceCustomData& toMerge, const FindHiddenItemsInstanceCustomData& current,
    const FindHiddenItemsInstanceCustomData& cloud) const {
    const bool isCurrentFurther = current.CurrentTierIndex > cloud.CurrentTierIndex;
    const bool hasMore =
        current.CurrentTierIndex == cloud.CurrentTierIndex &&
        CountSweptHeaps(current.GameboardState) > CountSweptHeaps(cloud.GameboardState);
    toMerge.CurrentTierIndex = std::max(current.CurrentTierIndex, cloud.CurrentTierIndex);
    toMerge.GameboardState =
        isCurrentFurther || hasMore ? current.GameboardState : cloud.GameboardState;
    toMerge.TiersClaimed = cloud.TiersClaimed;
    for (const int tier : current.TiersClaimed)
        if (!Contains(toMerge.TiersClaimed, tier)) toMerge.TiersClaimed.push_back(tier);
}
