// Widgets that show that rewards are doubled, and for how much longer.
#pragma once
#include "IDoubleRewards.h"
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber.h"

#include <map>

// Shows a node while rewards are doubled, and for 3 seconds more, so that players notice the end.
class DoubleRewardsWidget : public ComponentLifecycleBroadcaster {
public:
    // The node is bound from data under this key, so renaming the key would leave activePivot_
    // unset in existing content.
    void Members(MemberList& m) override { m("activePivot", activePivot_); }
    // This call is what moves the delayed hiding on, because the fiber is in the Manual bucket.
    // Without it, the 3 seconds wouldn't pass.
    void OnUpdate() override { delayedDeactivateFiber_.Step(); }

    void SetActive(bool active);
    void SetInactiveDelayed();

private:
    Ref<Node> activePivot_;
    Fiber delayedDeactivateFiber_{FiberBucket::Manual};
};

class DoubleRewardsWidgetHandler : public ComponentLifecycleHandler<DoubleRewardsWidget> {
public:
    // Asks for EnableDisable timing, unlike the timer widget's handler below, which asks for
    // Creation and has nothing to tear down.
    DoubleRewardsWidgetHandler(IDoubleRewardsActivationEvents& events,
                               const IDoubleRewardsIsActiveRightNow& doubleRewards)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable),
          events_(events),
          doubleRewards_(doubleRewards) {}

private:
    void InitializeComponent(DoubleRewardsWidget& widget) override;
    // The key is the widget's address, so an entry that stayed behind could be mistaken for that
    // of a later widget at the same address.
    void TeardownComponent(DoubleRewardsWidget& widget) override { connections_.erase(&widget); }

    IDoubleRewardsActivationEvents& events_;
    const IDoubleRewardsIsActiveRightNow& doubleRewards_;
    std::map<const DoubleRewardsWidget*, std::vector<Connection>> connections_;
};

class DoubleRewardsTimerWidget : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("text", text_); }
    void OnUpdate() override;
    void InjectDependencies(const IExpirableTimerReader& expirableTimer);

private:
    void UpdateText();

    Ref<Text> text_;
    // Starts as null, because the widget is made without arguments. The handler supplies the
    // reader through InjectDependencies.
    const IExpirableTimerReader* expirableTimer_ = nullptr;
    int secondsDisplayed_ = 0;
};

class DoubleRewardsTimerWidgetHandler : public ComponentLifecycleHandler<DoubleRewardsTimerWidget> {
public:
    explicit DoubleRewardsTimerWidgetHandler(const IExpirableTimerReader& expirableTimer)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          expirableTimer_(expirableTimer) {}

private:
    // Hands over a reference and keeps no record of the widget, so the timer has to outlive the
    // widgets that read it.
    void InitializeComponent(DoubleRewardsTimerWidget& widget) override {
        widget.InjectDependencies(expirableTimer_);
    }

    const IExpirableTimerReader& expirableTimer_;
};
