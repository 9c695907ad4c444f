/*
 * Presents the double rewards item and the effect of doubling on a level's rewards. The item's
 * icon and its amount as a time are produced for ids of its domain, and other ids get an empty
 * result. At the end of a level, affected rewards are given a start amount and a factor, while the
 * tooltip rows carry the multiplier of the moment.
 */
#include "DoubleRewardsVisuals.h"

#include "DoubleRewards.h"
#include "economy/items/InventoryKey.h"
#include "engine/node/templates.h"
#include "level/end/LevelCompletedRewardData.h"
#include "rewards/core/RewardIcon.h"
#include "ui/languages/TimeFormattingUtility.h"

using namespace DoubleRewardsGameItemConstants;

std::unique_ptr<Node> DoubleRewardsGameItemVisualFactory::TryCreateVisuals(
    const GameItemId& gameItemId) {
    if (gameItemId.domain != DOMAIN_ID) return nullptr;
    return Templates::Current().GetOriginal("DoubleRewards/DoubleRewardsGameItemIcon").Copy();
}

std::optional<std::string> DoubleRewardsRewardIconAmountTextProvider::TryGetAmountText(
    const GameItemAmount& gameItemAmount) const {
    if (gameItemAmount.id.domain != DOMAIN_ID) return std::nullopt;
    return TimeFormattingUtility::GetShorthandTimeWithNoZeroValues(gameItemAmount.amount);
}

bool DoubleRewardsAmountToSpawnModifier::CanModifyAmountOf(std::string_view gameItemId) const {
    GameItemId id;
    return FromText(gameItemId, id) && id == Item;
}

void MainRewardsMergedRewardsHandlerForDoubleRewards::HandleMergedRewards(
    std::vector<LevelCompletedRewardData>& rewards) {
    // The difficulty's share is divided out: 6 / 3 gives 2, so an added amount of 300 starts at
    // 150. Without doubling it's 1, and the start is the full amount.
    const int multiplier = attempt_.Multiplier() / difficulty_.Multiplier();
    for (LevelCompletedRewardData& reward : rewards) {
        if (!affectedItems_.IsAffected(reward.item)) continue;
        reward.startAmount = reward.addedAmount / multiplier;
        reward.multiplier = multiplier;
    }
}

std::vector<std::unique_ptr<Node>> DoubleRewardsAffectedItemsVisualsBuilder::CreateVisuals() {
    // The combined multiplier includes the difficulty, so this can read x6 where the counters use
    // 2.
    const std::string factor = "x" + std::to_string(multipliers_.Get().MultiplierRightNow());
    std::vector<std::unique_ptr<Node>> all;
    for (const std::string& text : affectedItems_.AffectedItems()) {
        const GameItemId item = ItemOfKey(text);
        // Just a test whether the item has visuals: the node made here is dropped, and Show fills
        // the row's icon.
        if (!visuals_.TryCreateVisuals(item)) continue;
        all.push_back(Templates::Current().GetOriginal(itemPath).Copy());
        all.back()->Find<RewardIcon>()->Show(item, factor);
    }
    return all;
}
