/*
 * Registers the component classes for the stash card, the reward widgets and the tabs, each under
 * a string equal to its class name.
 */
#include "CollectableItemCard.h"
#include "RewardWidgets.h"
#include "TabRegion.h"
#include "engine/node/component_classes.h"

void RegisterRewardWidgetClasses() {
    RegisterComponent<AllRewardsWidgetWithNoAmount>("AllRewardsWidgetWithNoAmount");
    RegisterComponent<CollectableItemCard>("CollectableItemCard");
    RegisterComponent<RewardsWidgetForAttemptEocTokens>("RewardsWidgetForAttemptEocTokens");
    RegisterComponent<SelectableTab>("SelectableTab");
    RegisterComponent<TabRegion>("TabRegion");
}
