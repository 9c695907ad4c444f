/*
 * Adds brooms to the inventory on a win and remembers how many, until a loss or a new attempt sets
 * the number back to 0. The provider below names brooms as a multiplied reward under the same
 * condition.
 */
#include "FindHiddenItemsLevelRewardGiver.h"

#include "HiddenItemsAnalytics.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "level/session/ILevelSessionBasicEvents.h"
#include "level/session/ILevelSessionEvents.h"

static constexpr auto broom = InventoryItem::FindHiddenItemsObstacleRemover;

FindHiddenItemsLevelRewardGiver::FindHiddenItemsLevelRewardGiver(
    ILevelSessionBasicEvents& levels, ILevelSessionEvents& sessions,
    const IFindHiddenItemsProgression& progression, const IFindHiddenItemsActivator& activator,
    IInventoryService& inventory,
    const ILevelRewardsModifiersMultiplierForCurrentAttempt& multiplier,
    const HiddenItemsAnalytics& analytics)
    : progression_(progression),
      activator_(activator),
      inventory_(inventory),
      multiplier_(multiplier),
      analytics_(analytics),
      won_(levels.OnLevelWon.Connect([this](const LevelPlayingContext&) { OnLevelWon(); })),
      lost_(levels.OnLevelLost.Connect([this](const LevelPlayingContext&) { Reset(); })),
      attemptStarted_(
          sessions.AttemptStarted.Connect([this](const ILevelSessionData&) { Reset(); })) {}

// Every kind of level counts. The brooms are added directly, so that they aren't multiplied twice.
void FindHiddenItemsLevelRewardGiver::OnLevelWon() {
    // A run without tiers also stops here, since its maximum tier counts as reached.
    if (activator_.HasExpired() || progression_.IsMaximumTierReached()) return;
    // Read once, so that GetCurrentAmount reports exactly what was added.
    rewardAmount_ = GetMultipliedAmount();
    inventory_.Add(broom, rewardAmount_, "hidden-items");
    // Logs the total after the addition, not the gain: 4 brooms and a win of 2 log 6.
    analytics_.LogToolsReceived(inventory_.GetAmount(broom));
}

std::vector<std::string> FindHiddenItemsLevelRewardsAffectedItemsProvider::AffectedItems() const {
    // Must match the check in OnLevelWon, or brooms would be announced for wins that give none.
    if (activator_.HasExpired() || progression_.IsMaximumTierReached()) return {};
    return {std::string("Inventory.") + broom};
}
