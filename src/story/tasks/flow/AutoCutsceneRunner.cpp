/*
 * Plays the automatic tasks of the story one after another, until none is open or one stays
 * uncompleted. Run does its work only when the runner is marked dirty, which happens when a scene
 * is completed, or when the main flow resumes after a task was left unplayed. For scenes started
 * elsewhere, a listener keeps the views still if an automatic scene is about to follow.
 */
#include "AutoCutsceneRunner.h"

#include "IPlayCutsceneEvents.h"
#include "IPlayCutsceneFlowFactory.h"
#include "IStoryBeginning.h"
#include "foundation/flows/flow.h"
#include "mainflow/IMainFlowEvents.h"
#include "story/tasks/model/TaskTree.h"
#include "ui/views/canvas/IViewFocusAnimatorController.h"

#include <algorithm>

// Returns the first open task that is automatic, or null.
static const StoryTaskData* FindAutomaticTask(const ITaskTree& tree) {
    const StoryTasks open = tree.GetActiveTasks();
    const auto found = std::ranges::find_if(open, &StoryTaskData::automatic);
    return found == open.end() ? nullptr : *found;
}

AutoCutsceneRunner::AutoCutsceneRunner(const IEpisodeModel& episodeModel,
                                       IPlayCutsceneEvents& playCutsceneEvents,
                                       ITaskTreeFactory& taskTreeFactory,
                                       IViewFocusAnimatorController& viewFocusAnimatorController,
                                       IMainFlowEvents& mainFlowEvents,
                                       const IStoryBeginning& beginning)
    : episodeModel_(episodeModel),
      playCutsceneEvents_(playCutsceneEvents),
      taskTreeFactory_(taskTreeFactory),
      viewFocusAnimatorController_(viewFocusAnimatorController),
      skipsBeginning_(beginning.IsSkipped()),
      cutsceneCompleted_(
          playCutsceneEvents.CutsceneCompleted.Connect([this](const auto&) { MarkDirty(); })),
      mainFlowResumed_(mainFlowEvents.MainFlowResumed.Connect([this] {
          // Clearing the flag here means that one failed attempt leads to one retry.
          if (std::exchange(hasUnplayedTask_, false)) MarkDirty();
      })) {
    ListenToOtherScenes();
}

std::shared_ptr<ITaskTree> AutoCutsceneRunner::CurrentTree() const {
    return CurrentTaskTree(episodeModel_, taskTreeFactory_);
}

// Looks at the tasks and not at isDirty_, so it can be true while Run would still return at once.
bool AutoCutsceneRunner::WillRun() const {
    const auto tree = CurrentTree();
    return tree && !skipsBeginning_ && FindAutomaticTask(*tree);
}

Routine AutoCutsceneRunner::Run() {
    if (!std::exchange(isDirty_, false)) co_return;
    const auto tree = CurrentTree();
    if (!tree) co_return;
    // Completes the automatic tasks at the beginning without playing them. The search is repeated
    // because completing one task can open the next. The flag is cleared, so this happens once.
    if (std::exchange(skipsBeginning_, false))
        while (const StoryTaskData* const passed = FindAutomaticTask(*tree))
            tree->CompleteTask(passed->id);
    const StoryTaskData* task = FindAutomaticTask(*tree);
    if (!task) co_return;

    // Set up before the listener is dropped, so that it comes back however Run ends.
    co_yield OnExit([this] { ListenToOtherScenes(); });
    // Run looks for the next task itself, so its own scenes don't need the listener.
    postRun_ = {};
    for (; task; task = FindAutomaticTask(*tree)) {
        // The constructor doesn't set flowFactory_, so it must be set before a scene is played.
        co_yield ::Run(flowFactory_->CreatePlayCutsceneFlow(tree, *task, 0));
        // An uncompleted task would be found again by the loop, which therefore stops here and
        // leaves the retry to the main flow.
        hasUnplayedTask_ = !tree->IsTaskCompleted(task->id);
        if (!hasUnplayedTask_) continue;
        isDirty_ = false;  // so that the next Run doesn't try the same task again
        break;
    }
}

void AutoCutsceneRunner::ListenToOtherScenes() {
    postRun_ = playCutsceneEvents_.PostRun.Register(
        [this](const PlayCutsceneEventData&) { return CutscenePostEvent(); });
}

// If an automatic scene follows at once, the views below mustn't come forward in between.
Routine AutoCutsceneRunner::CutscenePostEvent() const {
    if (WillRun()) viewFocusAnimatorController_.DisableNextPushAndPop();
    co_return;
}
