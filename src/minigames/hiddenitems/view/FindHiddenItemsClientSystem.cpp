#include "FindHiddenItemsClientSystem.h"

#include "economy/items/CommonPresents.h"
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
        flows.play.GiveUnclaimed();  // some may be unclaimed if the feature was switched off
        s_.activator.TryDeactivate();
    }
    if (s_.activator.TryActivate()) GiveFirstBrooms();
    return {};
}

// Each of the player's devices starts the run by itself, but the brooms only count once.
void FindHiddenItemsPlacement::GiveFirstBrooms() const {
    constexpr int amount = FindHiddenItemsConstants::OBSTACLE_REMOVER_AMOUNT;
    const std::string broom = InventoryItem::FindHiddenItemsObstacleRemover;
    const int left = s_.flows.inventory.GetAmount(broom);
    s_.flows.inventory.Set(broom, amount, "hidden-items");
    Inventory::NoteCommonPresent(s_.userSettings, s_.activator.FeatureInstanceId() + " brooms",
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
