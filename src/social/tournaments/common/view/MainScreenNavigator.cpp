#include "MainScreenNavigator.h"

#include "foundation/console/commands.h"
#include "foundation/flows/running_work.h"
#include "mainflow/IMainViewController.h"
#include "ui/views/stack/IViewStack.h"

namespace tournaments {
bool MainScreenNavigator::IsOnMainScreen() const {
    const IView* const view = viewStack_.ForemostView();
    return view && mainViews_.IsMainView(*view);
}

std::string MainScreenNavigator::FindFirstActive(IView& view,
                                                 std::initializer_list<const char*> names) {
    for (const char* const name : names)
        for (const Node* const node : view.Root().FindNodes(name))
            if (node->Active()) return name;
    return "";
}

Routine MainScreenNavigator::RunFromMainScreen(std::function<Routine()> launch) {
    const auto isThere = [this] { return IsOnMainScreen(); };
    co_yield RunningWork::WaitUntilIdle();
    co_yield PressButtonsUntil(isThere);
    if (!IsOnMainScreen()) co_return;
    fiber_.Start(launch());
    co_yield RunningWork::WaitUntilIdle();
    co_yield PressButtonsUntil(isThere);
}

Routine MainScreenNavigator::ReturnToMainScreenUntil(std::function<bool()> isDone) {
    constexpr int mostReturns = 4;
    for (int i = 0; i < mostReturns && !isDone(); ++i) {
        co_yield RunFromMainScreen([&] {
            return isDone() ? Routine() : commands_.Run("FullScreenManager.ChangeToSameScreen");
        });
        if (!IsOnMainScreen()) co_return;
    }
}

// A view may have nothing to press for a moment, for example while rewards fly out of it.
Routine MainScreenNavigator::PressButtonsUntil(std::function<bool()> isThere) {
    constexpr int mostFrames = 600;
    for (int presses = 12, frames = mostFrames; !isThere();) {
        IView* const view = viewStack_.ForemostView();
        const std::string button = view ? findButton_(*view) : "";
        if (presses == 0 || frames == 0) co_return commands_.Fail("Another view is in the way");
        if (button.empty()) {
            --frames;
            co_yield NextStep;
            continue;
        }
        --presses;
        frames = mostFrames;
        co_yield commands_.Run("Input.Press " + button);
        co_yield RunningWork::WaitUntilIdle();
    }
}
}  // namespace tournaments
