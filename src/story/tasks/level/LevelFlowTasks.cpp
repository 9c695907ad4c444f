/*
 * Links the end of a level to the tasks. The provider counts the tasks that the player can pay for
 * and schedules the start of the task flow, while the button uses that count and the player's
 * progress to decide whether to show itself. The button's two dependencies arrive separately, and
 * each arrival makes it decide again.
 */
#include "LevelFlowTasks.h"

#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryIdConverter.h"
#include "level/next/IMainProgressionModel.h"
#include "story/episodes/model/IEpisodeCurrencyGetter.h"
#include "story/tasks/flow/ITaskFlowFactory.h"
#include "story/tasks/flow/TaskActionRunner.h"
#include "story/tasks/model/IActiveTaskCollection.h"
#include "ui/views/tutorials/ITutorialPersistence.h"

// Players who open the tasks after a level no longer need the tutorial that shows the way to them.
// "FirstTask" is its persistId in content/TutorialsDatabase.json.
void LevelFlowTaskInfoProvider::InitializeTaskFlow() {
    seenTutorials_.AddCompletedTutorial("FirstTask");
    // The action captures the initializer and not this provider, so only the initializer must
    // still exist when the action runs.
    taskActionRunner_.ScheduleAction(
        [&tasks = taskFlowInitializer_] { tasks.InitializeTaskFlow(); }, PopUps::Wait);
}

int LevelFlowTaskInfoProvider::GetActiveTasks() const {
    const Episode* const episode = activeTaskCollection_.ActiveEpisode();
    if (!episode) return 0;
    const std::string currency = ToText(episodeCurrencyGetter_.GetCurrencyFor(*episode));
    return activeTaskCollection_.CountAffordableActiveTasks(
        inventory_.GetAmount(InventoryIdConverter::GameItemToInventory(currency)));
}

void LevelFlowGoToTasksButton::Members(MemberList& m) {
    m("buttonPivot", buttonPivot_);
    m("disableUntilLevelIndex", disableUntilLevelIndex_,
      "Hidden until more levels than this are completed");
}

// The two Inject methods may be called in either order, as the later call decides with both
// values.
void LevelFlowGoToTasksButton::Inject(ILevelFlowActiveTasksCounter& activeTasksCounter) {
    activeTasksCounter_ = &activeTasksCounter;
    SetPivot();
}

void LevelFlowGoToTasksButton::Inject(IMainProgressionModel& mainProgression) {
    mainProgression_ = &mainProgression;
    SetPivot();
}

void LevelFlowGoToTasksButton::SetPivot() const {
    // With a limit of 5, the button is hidden at progress 5 and may show from 6. Without a
    // progression model the limit isn't applied, but without a counter the button stays hidden.
    const bool isTooEarly =
        mainProgression_ && disableUntilLevelIndex_ >= mainProgression_->GetProgress();
    buttonPivot_->SetActive(!isTooEarly && activeTasksCounter_ &&
                            activeTasksCounter_->GetActiveTasks() > 0);
}
