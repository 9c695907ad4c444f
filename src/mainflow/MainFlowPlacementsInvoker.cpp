#include "MainFlowPlacementsInvoker.h"

#include "MainView.h"
#include "engine/input/input.h"
#include "foundation/fibers/fiber_helper.h"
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

// Waits until a button that was just pressed has opened its view, which takes up to three frames.
// Otherwise, a pop-up could open below the list of tasks and hide the next scene. After the first
// press, the main view takes no touches, so that players who go on tapping don't keep the pop-ups
// away.
static Routine WaitForPressedButton(Ref<MainView> mainView) {
    constexpr int framesToOpen = 3;
    const Press& press = input[PointerButton::Left];
    for (int frames = 0; frames < framesToOpen; ++frames) {
        co_yield NextStep;
        if (!press.held && !press.wentUp && !input.IsAnythingPressed()) continue;
        while (press.held) co_yield NextStep;
        co_yield mainView->BlockInputUntilExit();
        co_yield FiberHelper::WaitForFrames(framesToOpen);
        co_return;
    }
}

// If there's another view, or if the run is cut short, the placement stays due and runs again when
// the main screen is back.
Routine MainFlowPlacementsInvoker::RunPlacement(Ref<MainView> mainView,
                                                EnumeratorResult<bool> flowWasBroken) {
    if (!CanRun()) co_return;
    co_yield WaitForPressedButton(mainView);
    if (!CanRun()) co_return;
    co_yield mainView->BlockInputUntilExit();
    const auto& placement = shouldRunFull_ ? Placements::MainFlow : Placements::MainFlowAppFocus;
    co_yield placementRunner_.Run(placement, flowWasBroken);
    shouldRunFull_ = shouldRunRefocus_ = false;
    PlacementRan.Raise(placement.ID);
}
