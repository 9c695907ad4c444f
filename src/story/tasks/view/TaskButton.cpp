#include "TaskButton.h"

#include "story/tasks/flow/ITaskFlowFactory.h"
#include "story/tasks/model/IActiveTaskCollection.h"
#include "story/tasks/model/ITaskEndOfContent.h"

void TaskButton::Actions(ActionList& a) {
    a("InvokeClicked", [this] { Clicked.Raise(); });
}

TaskButtonController::TaskButtonController(ITaskFlowInitializer& taskFlowInitializer,
                                           ITaskEndOfContentEvents& endOfContentEvents,
                                           const IActiveTaskCollection& activeTaskCollection)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      taskFlowInitializer_(taskFlowInitializer),
      endOfContentEvents_(endOfContentEvents),
      activeTaskCollection_(activeTaskCollection) {}

void TaskButtonController::InitializeComponent(TaskButton& button) {
    clicked_[&button] = button.Clicked.Connect([this] { Open(); });
}

void TaskButtonController::Open() {
    if (activeTaskCollection_.HasAnyActiveTasks())
        taskFlowInitializer_.InitializeTaskFlow();
    else
        endOfContentEvents_.EndOfContentClicked.Raise();
}
