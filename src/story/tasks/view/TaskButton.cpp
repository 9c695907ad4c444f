#include "TaskButton.h"

#include "IAffordableTaskCountWidgetProvider.h"
#include "story/tasks/flow/ITaskFlowFactory.h"
#include "story/tasks/model/IActiveTaskCollection.h"
#include "story/tasks/model/ITaskEndOfContent.h"

void TaskButton::Actions(ActionList& a) {
    a("InvokeClicked", [this] { Clicked.Raise(); });
}

TaskButtonController::TaskButtonController(ITaskFlowInitializer& taskFlowInitializer,
                                           ITaskEndOfContentEvents& endOfContentEvents,
                                           const IActiveTaskCollection& activeTaskCollection,
                                           const IAffordableTaskCountWidgetProvider& otherTasks)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      taskFlowInitializer_(taskFlowInitializer),
      endOfContentEvents_(endOfContentEvents),
      activeTaskCollection_(activeTaskCollection),
      otherTasks_(otherTasks) {}

void TaskButtonController::InitializeComponent(TaskButton& button) {
    clicked_[&button] = button.Clicked.Connect([this] { Open(); });
}

void TaskButtonController::Open() {
    if (activeTaskCollection_.HasAnyActiveTasks() || HasOtherTasks())
        taskFlowInitializer_.InitializeTaskFlow();
    else
        endOfContentEvents_.EndOfContentClicked.Raise();
}

bool TaskButtonController::HasOtherTasks() const {
    AffordableTaskCountWidgetProviderContext count;
    otherTasks_.Count(count);
    return count.amount > 0;
}
