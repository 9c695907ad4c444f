/*
 * Runs two fibers side by side. One waits for view animations, takes the top view and runs the
 * handler for its class, or tries to close the view if there is no handler. The other polls the
 * view stack's change count against game time and, when its patience runs out, raises HangDetected
 * and ends. Run starts both and speeds up the clock; Stop terminates both and sets the clock's
 * scale to 1.
 */
#include "StressTest.h"

#include "StressTestCheats.h"
#include "engine/canvas/button.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"
#include "foundation/time/clock.h"
#include "mainflow/backkey/IBackButtonEvents.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>

void StressTest::AddViewHandler(std::unique_ptr<IStressTestViewHandler> handler) {
    // Read before the move, which leaves handler null.
    const std::type_index type = handler->ViewType();
    handlers_[type] = std::move(handler);
}

void StressTest::Run() {
    frameClock.scale = 3;
    cheats_.Apply();
    currentView_ = {};
    flowFiber_.Start(Flow());
    watchFiber_.Start(WatchForHangs());
}

void StressTest::Stop() {
    frameClock.scale = 1;
    flowFiber_.Terminate();
    watchFiber_.Terminate();
}

// ---------------------------------------------------------------- the player
Routine StressTest::Flow() {
    for (;;) {
        co_yield viewPresentation_.WaitForAnimatingViews();
        currentView_ = viewStack_.TopView();
        co_yield viewPresentation_.WaitForAnimatingViews();
        co_yield HandleCurrentView();
    }
}

Routine StressTest::HandleCurrentView() {
    // Empty if no view was open, or if it closed during the wait just before.
    if (currentView_) {
        const IView& view = *currentView_;
        // This is the view's concrete class, so a handler for one of its base classes isn't found
        // and the view gets closed instead.
        const auto handler = handlers_.find(typeid(view));
        co_yield handler == handlers_.end() ? CloseCurrentView()
                                            : handler->second->Run(*currentView_);
    }
    co_yield FiberHelper::Wait(1);
}

Routine StressTest::CloseCurrentView() {
    co_yield FiberHelper::Wait(1);
    if (!currentView_) co_return;
    Node* const exit = FindExitButton(currentView_->Root());
    // A node with a fitting name but no Button also leads to the back button event.
    if (auto* const button = exit ? exit->Find<Button>() : nullptr)
        button->Press();
    else
        backButton_.BackButtonClicked.Raise();
    co_yield FiberHelper::Wait(1);
}

// ---------------------------------------------------------------- its buttons
static void AddNodesBelow(const Node& node, std::vector<Node*>& all) {
    for (Node* const child : node.Children()) {
        all.push_back(child);
        AddNodesBelow(*child, all);
    }
}

Node* FindExitButton(const Node& view) {
    constexpr std::string_view wanted = "exitbutton";
    std::vector<Node*> nodes;
    AddNodesBelow(view, nodes);
    Node* containing = nullptr;
    for (Node* const node : nodes) {
        const std::string name = ToLower(node->name);
        if (name.ends_with(wanted)) return node;
        // Only remembered, since a later name that ends with the text still wins: with
        // ExitButtonIcon before ShopExitButton, the second is returned.
        if (!containing && name.contains(wanted)) containing = node;
    }
    return containing;
}

// ---------------------------------------------------------------- what hangs
Routine StressTest::WatchForHangs() {
    // Measured in game time, which Run makes three times as fast, so this is about 20 seconds for
    // someone watching.
    constexpr double patience = 60;
    double lastChange = frameClock.time;
    for (unsigned changes = viewStack_.ChangeCount(); frameClock.time - lastChange < patience;) {
        if (std::exchange(changes, viewStack_.ChangeCount()) != changes)
            lastChange = frameClock.time;
        co_yield NextStep;
    }
    HangDetected.Raise(DescribeHang());
}

std::string StressTest::DescribeHang() const {
    IView* const top = viewStack_.TopView();
    return top ? Format("{0} has been on top for a minute, and nothing moves", top->Root().name)
               : "There has been no view for a minute";
}
