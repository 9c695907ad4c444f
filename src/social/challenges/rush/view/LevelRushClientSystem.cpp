/*
 * Connects the side button, the start of a run and the main screen placement. The placement either
 * ends a finished run or opens the requested views, and a press on the button opens the progress
 * view.
 */
#include "LevelRushClientSystem.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "social/challenges/rush/LevelRushPopups.h"
#include "social/challenges/rush/LevelRushRewardFlows.h"

Routine LevelRushPlacement::Run(IPlacementViewMediator&, EnumeratorResult<bool>) {
    return services_.activator.ShouldDeactivate() ? End() : ShowRequestedPopups();
}

// Pays the presents first, because the streets are lost with the run.
Routine LevelRushPlacement::End() const {
    services_.popups.ClearAllRequests();
    co_yield services_.rewardFlows.ClaimAndShowAll();
    services_.activator.TryDeactivate();
}

Routine LevelRushPlacement::ShowRequestedPopups() const {
    using enum LevelRushPopup;
    if (services_.popups.IsPopupRequested(Progress)) {
        // The request is cleared after the view has closed, so it stays pending if the routine is
        // stopped before that.
        co_yield RunFlow(std::make_shared<LevelRushProgressFlow>(services_.progress));
        services_.popups.ClearRequest(Progress);
    }
    if (services_.popups.IsPopupRequested(Intro)) {
        while (buttons_.IsUnlocking()) co_yield NextStep;
        co_yield services_.intro.Run();
        services_.popups.ClearRequest(Intro);
    }
}

// The activator and the placement refer to buttons_, which is therefore declared before them. The
// services must outlive this object, because the press handler reads them later.
LevelRushClientSystem::LevelRushClientSystem(const LevelRushClientServices& s)
    : buttons_(s.buttons),
      featureActivator(s.placement.activator, buttons_),
      placement_(s.placement, buttons_),
      pressed_(buttons_.Pressed.Connect([&s] {
          // Repeated presses must not stack a second progress view.
          if (!s.flowStack.IsFlowInStack<LevelRushProgressFlow>())
              s.flowStack.Push(std::make_shared<LevelRushProgressFlow>(s.placement.progress));
      })) {
    s.sideButtons.Register(buttons_);
    s.activators.Register(featureActivator);
    s.placements.Register(placement_);
}
