// The button on the main screen that opens the list of tasks.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

#include <map>

struct IActiveTaskCollection;
struct IAffordableTaskCountWidgetProvider;
struct ITaskEndOfContentEvents;
struct ITaskFlowInitializer;

// Its template's button calls "InvokeClicked".
class TaskButton : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override;
    Event<> Clicked;
};

class TaskButtonController : ComponentLifecycleHandler<TaskButton> {
public:
    TaskButtonController(ITaskFlowInitializer& taskFlowInitializer,
                         ITaskEndOfContentEvents& endOfContentEvents,
                         const IActiveTaskCollection& activeTaskCollection,
                         const IAffordableTaskCountWidgetProvider& otherTasks);

private:
    void InitializeComponent(TaskButton& button) override;
    void TeardownComponent(TaskButton& button) override { clicked_.erase(&button); }
    void Open();
    bool HasOtherTasks() const;  // tasks of other modules, which the button's number includes

    ITaskFlowInitializer& taskFlowInitializer_;
    ITaskEndOfContentEvents& endOfContentEvents_;
    const IActiveTaskCollection& activeTaskCollection_;
    const IAffordableTaskCountWidgetProvider& otherTasks_;
    std::map<const TaskButton*, Connection> clicked_;
};
