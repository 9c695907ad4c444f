#include "FindHiddenItemsClientSystem.h"

#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "foundation/flows/run_flow.h"
#include "minigames/hiddenitems/HiddenItemsPlay.h"

Routine FindHiddenItemsPlacement::Run(IPlacementViewMediator&, EnumeratorResult<bool>) {
    const FindHiddenItemsFlowServices& flows = s_.flows;
    if (!flows.assets.AreAssetsAvailable()) return {};
    if (s_.activator.IsActive() && s_.activator.HasExpired() &&
        (flows.rewards.HasUnclaimed() || flows.progression.CanClearCurrentTier()))
        return s_.flowStack.IsFlowInStack<FindHiddenItemsMainFlow>()
                   ? Routine()
                   : RunFlow(std::make_shared<FindHiddenItemsMainFlow>(flows));
    if (s_.activator.ShouldDeactivate()) {
        flows.play.GiveUnclaimed();  // it was switched off
        s_.activator.TryDeactivate();
    }
    if (s_.activator.TryActivate())
        flows.inventory.Set(InventoryItem::FindHiddenItemsObstacleRemover,
                            FindHiddenItemsConstants::OBSTACLE_REMOVER_AMOUNT, "hidden-items");
    return {};
}

FindHiddenItemsClientSystem::FindHiddenItemsClientSystem(
    const FindHiddenItemsButtonServices& services, IPlacementRunnableRegistry& placements,
    IFeatureSideButtonsRegistry& sideButtons, IFeatureTimerRegistry& timers)
    : placement_(services), time_(services.activator), buttons_(services) {
    placements.Register(placement_);
    timers.RegisterFeatureTimer(time_);
    sideButtons.Register(buttons_);
}
