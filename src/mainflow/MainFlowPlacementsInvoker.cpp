#include "MainFlowPlacementsInvoker.h"

#include "MainView.h"
#include "engine/input/input.h"
#include "liveops/entrypoints/IFeatureSideButtonAnimator.h"
#include "liveops/placements/IPlacementRunner.h"
#include "liveops/placements/Placements.h"
#include "story/tasks/flow/TaskActionRunner.h"
#include "ui/views/stack/IViewStack.h"

// If placements are due anyway, the link keeps waiting and gets a run of its own later: one of
// their pop-ups may end this run before the link's turn.
void MainFlowPlacementsInvoker::AllowPendingLinks() {
    if (!ShouldRun() && std::exchange(isLinkPending_, false)) shouldRunRefocus_ = true;
}

bool MainFlowPlacementsInvoker::CanRun() const {
    return ShouldRun() && dynamic_cast<const MainView*>(viewStack_.TopView());
}

// If another action is already waiting, this one is dropped. Side buttons that are still moving
// would delay the pop-ups and the action, so their animations are cut short.
void MainFlowPlacementsInvoker::RunAfterPopUps(std::function<void()> action) {
    if (!CanRun()) return action();
    if (!taskActionRunner_.HasNextAction()) taskActionRunner_.ScheduleAction(std::move(action));
    sideButtonAnimatorEvents_.InterruptAnimations.Raise();
}

bool MainFlowPlacementsInvoker::IsPopUpPending() const {
    return !placementRunner_.RunningPlacementId().empty() &&
           dynamic_cast<const MainView*>(viewStack_.ForemostView());
}

Routine MainFlowPlacementsInvoker::InvokePlacementsIfReady(MainView& mainView,
                                                           EnumeratorResult<bool> flowWasBroken) {
    return RunPlacement(mainView, std::move(flowWasBroken));
}

// Waits until nothing has been pressed for three frames, because a button that was pressed just
// before may need two to open its view. Otherwise, a pop-up could open below the list of tasks and
// hide the next scene. Ends at once if the player has already asked for something that comes after
// the pop-ups.
Routine MainFlowPlacementsInvoker::WaitForPressedButtons() const {
    for (int quiet = 0; quiet < 3 && !taskActionRunner_.HasNextAction();) {
        co_yield NextStep;
        const bool isPressed = input[PointerButton::Left].held || input.IsAnythingPressed();
        quiet = isPressed ? 0 : quiet + 1;
    }
}

// If there's another view, or if the run is cut short, the placement stays due and runs again when
// the main screen is back.
Routine MainFlowPlacementsInvoker::RunPlacement(Ref<MainView> mainView,
                                                EnumeratorResult<bool> flowWasBroken) {
    if (!CanRun()) co_return;
    co_yield WaitForPressedButtons();
    if (!CanRun()) co_return;
    co_yield mainView->BlockInputUntilExit();
    const auto& placement = shouldRunFull_ ? Placements::MainFlow : Placements::MainFlowAppFocus;
    co_yield placementRunner_.Run(placement, flowWasBroken);
    shouldRunFull_ = shouldRunRefocus_ = false;
    PlacementRan.Raise(placement.ID);
}
