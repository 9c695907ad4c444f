// When the back key is pressed, runs the triggers of the topmost view that answers it.
#pragma once
#include "BackButtonTrigger.h"
#include "IBackButtonEvents.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/fibers/fiber.h"

struct IApplicationLifeCycleEvents;
struct IView;
struct IViewStack;

// Both offers the event, as IBackButtonEvents, and reacts to it. Triggers enter and leave through
// the lifecycle handler.
class BackButtonSystem : public IBackButtonEvents, ComponentLifecycleHandler<BackButtonTrigger> {
public:
    explicit BackButtonSystem(IViewStack& viewStack);

private:
    // Being listed doesn't mean answering: whether a trigger is active and on the right view is
    // decided anew at each press.
    void InitializeComponent(BackButtonTrigger& trigger) override {
        triggers_.emplace_back(trigger);
    }
    void TeardownComponent(BackButtonTrigger& trigger) override;
    Routine WatchBackKey();
    void PressTriggers() const;
    const IView* FindAnsweringView() const;
    bool IsOnTopView(const Node& node) const;

    IViewStack& viewStack_;
    // In the order of creation, which is also the order in which several answering triggers run.
    std::vector<Ref<BackButtonTrigger>> triggers_;
    Connection clicked_;
    // Declared last, so it is destroyed before the connection and the list that its routine leads
    // to.
    Fiber fiber_;
};

class ForegroundTriggeringSystem : ComponentLifecycleHandler<ForegroundButtonTrigger> {
public:
    explicit ForegroundTriggeringSystem(IApplicationLifeCycleEvents& events);

private:
    void InitializeComponent(ForegroundButtonTrigger& trigger) override {
        triggers_.emplace_back(trigger);
    }
    void TeardownComponent(ForegroundButtonTrigger& trigger) override;

    std::vector<Ref<ForegroundButtonTrigger>> triggers_;
    // Its callback reads triggers_, so it is declared after the list and destroyed before it.
    Connection enteredForeground_;
};
