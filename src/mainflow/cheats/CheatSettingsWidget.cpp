/*
 * Connects two switches for developers to the stored progress of the player. When a widget
 * appears, the lifecycle handler sets both switches from the current state and then listens to
 * them. Turning on the first runs IntroSkipper, and turning on the second runs TutorialCompleter.
 * Turning one off changes only how the switch looks.
 */
#include "CheatSettingsWidget.h"

#include "economy/items/IInventoryService.h"
#include "level/next/IEndOfContentLevels.h"
#include "level/next/IMainProgressionModel.h"
#include "level/streak/WinStreak.h"
#include "persistence/settings/IUserSettings.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/tasks/model/ITaskTree.h"
#include "story/tasks/model/ITaskTreeFactory.h"
#include "ui/views/tutorials/ITutorialPersistence.h"
#include "ui/views/tutorials/TutorialDefinition.h"

#include <algorithm>

void CheatSettingsWidget::Members(MemberList& m) {
    m("startAfterIntroToggle", startAfterIntroToggle_);
    m("viewTutorialsToggle", viewTutorialsToggle_);
    m("visualPivot", visualPivot_);
}

void CheatSettingsWidget::Setup(bool startAfterIntroEnabled, bool viewTutorialsEnabled) {
    // Setup of a toggle doesn't raise Toggled, so showing the current state can't start a skip.
    startAfterIntroToggle_->Setup(startAfterIntroEnabled);
    viewTutorialsToggle_->Setup(viewTutorialsEnabled);
    introToggled_ = startAfterIntroToggle_->Toggled.Connect(
        [this](bool enabled) { StartAfterIntroToggled.Raise(enabled); });
    tutorialsToggled_ = viewTutorialsToggle_->Toggled.Connect(
        [this](bool enabled) { ViewTutorialsToggled.Raise(enabled); });
    visualPivot_->SetActive(true);
}

// ---------------------------------------------------------------- what they do
bool IntroSkipper::IsPastIntro() const { return progression_.GetProgress() >= PROGRESS_LEVEL; }

void IntroSkipper::SkipIntro() {
    // Both stores get the same index, so that the reached content and the main progress agree.
    persistenceWriter_.SetMainLevelDatabaseReachedIndex(PROGRESS_LEVEL);
    progression_.SetProgress(PROGRESS_LEVEL);
    // Amounts are set and not added: a player with 250 coins has 0 afterwards.
    inventory_.Set("star", 10000, {});
    inventory_.Set("Coin", 0, {});
    inventory_.Set("Life", 5, {});
    // This flag and the next two mark the win streak info, the intro view and the question about
    // notifications as dealt with.
    userSettings_.GetSettings<WinStreakPersistableState>()->hasSeenWinStreakInfo = true;
    PlayerPrefsSignedString("Team", "HasSeenIntroView").Save("1");
    KorvanePlayerPrefs::SetBool("AskForNotificationManager|AcceptedNotification", true);
    CompleteAutomaticTasks();
    // Comes last, so that the win streak flag, which was only changed in the settings object
    // above, is saved too.
    userSettings_.SaveLocalSettings();
}

void IntroSkipper::CompleteAutomaticTasks() {
    const auto episodes = episodes_.GetNormalEpisodesInPlayableOrder();
    // Without episodes, or without a story in the first one, there are no tasks to complete.
    if (episodes.empty() || !episodes.front()->story) return;
    const auto tree = taskTrees_.CreateFromAsset(*episodes.front()->story);
    // Finished tasks are skipped, so a second run completes nothing twice. Tasks that aren't
    // automatic stay open.
    for (const StoryTaskData* const task : tree->GetTasks())
        if (task->automatic && !tree->IsTaskCompleted(task->id)) tree->CompleteTask(task->id);
}

// One missing tutorial is enough: with two of three completed this is true. With none registered
// it is false, and the switch is shown as on.
bool TutorialCompleter::HasUncompletedTutorials() const {
    return std::ranges::any_of(database_.RegisteredTutorials(), [this](const auto& tutorial) {
        return !persistence_.HasCompletedTutorial(tutorial.persistId);
    });
}

void TutorialCompleter::CompleteAllTutorials() {
    for (const auto& tutorial : database_.RegisteredTutorials())
        persistence_.AddCompletedTutorial(tutorial.persistId);
}

// ---------------------------------------------------------------- the widget that is shown
void CheatSettingsWidgetLifecycleHandler::InitializeComponent(CheatSettingsWidget& widget) {
    widget.Setup(introSkipper_.IsPastIntro(), !tutorialCompleter_.HasUncompletedTutorials());
    // Replaces the controller of an earlier widget, if there is one. Setup has already run, so
    // only later clicks get here.
    controller_ = {&widget, widget.StartAfterIntroToggled.Connect([this](bool enabled) {
                       if (enabled) introSkipper_.SkipIntro();
                   }),
                   widget.ViewTutorialsToggled.Connect([this](bool enabled) {
                       if (enabled) tutorialCompleter_.CompleteAllTutorials();
                   })};
}

void CheatSettingsWidgetLifecycleHandler::TeardownComponent(CheatSettingsWidget& widget) {
    // If a second widget appears before the first is torn down, the controller belongs to the
    // second, and the teardown of the first must not disconnect it.
    if (controller_ && controller_->widget == &widget) controller_.reset();
}
