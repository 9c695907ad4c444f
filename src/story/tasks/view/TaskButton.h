// The way from the main screen to the list of tasks.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

#include <map>

struct IActiveTaskCollection;
struct ITaskEndOfContentEvents;
struct ITaskFlowInitializer;

// Its button calls "InvokeClicked".
class TaskButton : public ComponentLifecycleBroadcaster {
public:
    void Actions(ActionList& a) override;
    Event<> Clicked;
};

class TaskButtonController : ComponentLifecycleHandler<TaskButton> {
public:
    TaskButtonController(ITaskFlowInitializer& taskFlowInitializer,
                         ITaskEndOfContentEvents& endOfContentEvents,
                         const IActiveTaskCollection& activeTaskCollection);

private:
    void InitializeComponent(TaskButton& button) override;
    void TeardownComponent(TaskButton& button) override { clicked_.erase(&button); }
    void Open();

    ITaskFlowInitializer& taskFlowInitializer_;
    ITaskEndOfContentEvents& endOfContentEvents_;
    const IActiveTaskCollection& activeTaskCollection_;
    std::map<const TaskButton*, Connection> clicked_;
};
