#include "FindHiddenItemsClientSystem.h"

#include "economy/items/CommonPresents.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/flows/run_flow.h"
#include "minigames/hiddenitems/HiddenItemsPlay.h"

Routine FindHiddenItemsPlacement::Run(IPlacementViewMediator&, EnumeratorResult<bool>) {
    const FindHiddenItemsFlowServices& flows = services_.flows;
    if (!flows.assets.AreAssetsAvailable()) return {};
    if (services_.activator.IsActive() && services_.activator.HasExpired() &&
        (flows.rewards.HasUnclaimed() || flows.progression.CanClearCurrentTier()))
        return services_.flowStack.IsFlowInStack<FindHiddenItemsMainFlow>()
                   ? Routine()
                   : RunFlow(std::make_shared<FindHiddenItemsMainFlow>(flows));
    if (services_.activator.ShouldDeactivate()) {
        flows.play
            .GrantUnclaimedRewards();  // some may be unclaimed if the feature was switched off
        services_.activator.TryDeactivate();
    }
    if (services_.activator.TryActivate()) GiveFirstBrooms();
    return {};
}

// Each of the player's devices starts the run by itself, but the brooms only count once.
void FindHiddenItemsPlacement::GiveFirstBrooms() const {
    constexpr int amount = FindHiddenItemsConstants::OBSTACLE_REMOVER_AMOUNT;
    const std::string broom = InventoryItem::FindHiddenItemsObstacleRemover;
    const int left = services_.flows.inventory.GetAmount(broom);
    services_.flows.inventory.Set(broom, amount, "hidden-items");
    Inventory::NoteCommonPresent(services_.userSettings,
                                 services_.activator.FeatureInstanceId() + " brooms",
                                 {{broom, amount - left}});
}

FindHiddenItemsClientSystem::FindHiddenItemsClientSystem(
    const FindHiddenItemsButtonServices& services, IPlacementRunnableRegistry& placements,
    IFeatureSideButtonsRegistry& sideButtons, IFeatureTimerRegistry& timers)
    : placement_(services), time_(services.activator), buttons_(services) {
    placements.Register(placement_);
    timers.RegisterFeatureTimer(time_);
    sideButtons.Register(buttons_);
}
