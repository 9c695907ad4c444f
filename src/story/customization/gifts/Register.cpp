/*
 * Registers what the first-use gifts need: their section of the configuration, the bundle of
 * reward services, and the system that picks, grants and shows the gifts.
 */
#include "FirstUseGifts.h"
#include "boot/configuration/ConfigurationSections.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/customization/items/IAppliedItemsModel.h"

void RegisterFirstUseGifts(Container& c) {
    AddSection<CustomizationItemRewardsConfig>(c, "CustomizationItemRewards");
    // The interfaces are in the order of the struct's fields; keep both in step.
    c.AddClass<CustomizationItemRewardServices, IVisualRewardFactory, IGameItemsDistributor,
               IRewardFlowFactory>("CustomizationItemRewardServices");
    // Likewise, these follow the order of the constructor's parameters.
    c.AddClass<CustomizationItemRewardsSystem, CustomizationItemRewardServices,
               IConfigGetter<CustomizationItemRewardsConfig>, IChooseCustomizationFlowEvents,
               IAppliedItemsModel>("CustomizationItemRewardsSystemBuilder");
}
