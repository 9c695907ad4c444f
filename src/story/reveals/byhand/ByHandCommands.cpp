#include "ByHandCommands.h"

#include "InteractiveTransitionView.h"
#include "engine/input/input.h"
#include "foundation/console/commands.h"
#include "foundation/time/clock.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr float strokeSpeed = 2.5f;  // speed of a brisk finger: picture sizes per second

// Ends early if the view closes.
Routine Follow(Ref<InteractiveTransitionView> view, std::vector<Vector2> stroke) {
    input.MovePointer(view->Frame().PictureToScreen(stroke.front()));
    input.PressButton(PointerButton::Left);
    co_yield OnExit([] { input.PressButton(PointerButton::Left, false); });
    co_yield NextStep;
    for (std::size_t i = 1; i < stroke.size(); ++i) {
        const Vector2 way = stroke[i] - stroke[i - 1];
        const float seconds = Length(way) / strokeSpeed;
        for (float time = 0; time < seconds && view; co_yield NextStep) {
            time = std::min(time + std::max(frameClock.step, 0.001f), seconds);
            input.MovePointer(
                view->Frame().PictureToScreen(stroke[i - 1] + way * (time / seconds)));
        }
    }
}
}  // namespace

ByHandCommands::ByHandCommands(Commands& commands, const IViewStack& viewStack)
    : commands_(commands), viewStack_(viewStack) {
    commands.Add("Reveal.Follow",
                 "Follows the tutorial hand's gestures until the change is complete",
                 [this] { return Follow(); });
}

InteractiveTransitionView* ByHandCommands::FindView(const IViewStack& viewStack) {
    for (IView& view : viewStack.Views())
        if (auto* const found = dynamic_cast<InteractiveTransitionView*>(&view)) return found;
    return nullptr;
}

std::string ByHandCommands::PercentLeft(const IViewStack& viewStack) {
    const InteractiveTransitionView* const view = FindView(viewStack);
    return view ? std::to_string(std::lround(view->WorkLeft() * 100)) : "-";
}

Routine ByHandCommands::Follow() {
    const Ref<InteractiveTransitionView> view = FindView(viewStack_);
    if (!view) {
        commands_.Fail("There is nothing to change by hand");
        co_return;
    }
    for (; view; co_yield NextStep) {
        if (!view->AwaitsAnswer()) continue;
        if (!view->IsTouchable()) co_return commands_.Fail("Something else covers the view");
        if (std::vector<Vector2> stroke = view->NextStroke(); !stroke.empty())
            co_yield ::Follow(view, std::move(stroke));
    }
}
