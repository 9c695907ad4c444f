// Asks whether the player wants notifications.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "ui/views/stack/GenericView.h"

struct IViewStack;

// One showing of the question. The answer comes back through the result, because the routine
// itself returns no value.
struct IShowAskForNotificationFlow {
    virtual ~IShowAskForNotificationFlow() = default;
    // Sets the result to true after a "yes", and otherwise doesn't change it. So it must be false
    // at first.
    virtual Routine Show(EnumeratorResult<bool> userAcceptedNotificationsResult) = 0;
};

struct IShowAskForNotificationFlowFactory {
    virtual ~IShowAskForNotificationFlowFactory() = default;
    // The caller owns the flow and keeps it for as long as it needs it.
    virtual std::unique_ptr<IShowAskForNotificationFlow> CreateFlow() = 0;
};

// The view only reports what was pressed, through its two events. ShowAskForNotificationFlow gives
// them their meaning: Accepted is a "yes", Closed a "no".
struct AskForNotificationView : GenericView {
    static constexpr auto path = "AskForNotifications/AskForNotificationsView";
    void Actions(ActionList& a) override;
    Event<> Accepted, Closed;
};

class ShowAskForNotificationFlow : public IShowAskForNotificationFlow {
public:
    explicit ShowAskForNotificationFlow(IViewStack& viewStack) : viewStack_(viewStack) {}
    Routine Show(EnumeratorResult<bool> userAcceptedNotificationsResult) override;

private:
    // Not owned. The stack must outlive the routines that Show returns.
    IViewStack& viewStack_;
};

// Makes a new flow for each call and keeps none of them, so it holds no state between questions.
class AskForNotificationViewSystem : public IShowAskForNotificationFlowFactory {
public:
    explicit AskForNotificationViewSystem(IViewStack& viewStack) : viewStack_(viewStack) {}
    std::unique_ptr<IShowAskForNotificationFlow> CreateFlow() override {
        return std::make_unique<ShowAskForNotificationFlow>(viewStack_);
    }

private:
    IViewStack& viewStack_;
};
