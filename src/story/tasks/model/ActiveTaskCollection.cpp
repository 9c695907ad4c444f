/*
 * Answers questions about the current episode's tasks from one list that holds open and completed
 * tasks together. The controller fills that list from a task tree when the episode changes or a
 * task of the current story is completed. It clears the list, adds the tasks and then announces
 * the change, so listeners find it complete. The queries filter the list each time and keep no
 * results of their own.
 */
#include "ActiveTaskCollection.h"

#include "IFirstTaskEvaluator.h"
#include "ITaskCosts.h"
#include "ITaskEndOfContent.h"
#include "ITaskEvents.h"
#include "ITaskTree.h"
#include "ITaskTreeFactory.h"
#include "foundation/collections/contains.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

#include <algorithm>

namespace {
bool IsOpen(const ActiveTask& task) { return !task.isComplete; }

// Returns a copy of the entry, so the result doesn't depend on the list, which Refresh empties and
// refills. The copy still points to the same task data.
template <class Test>
std::optional<ActiveTask> FirstOf(const std::vector<ActiveTask>& tasks, Test test) {
    const auto found = std::ranges::find_if(tasks, test);
    return found == tasks.end() ? std::nullopt : std::optional(*found);
}

// Keeps the order of the list, and returns an empty vector if nothing matches.
template <class Test>
std::vector<ActiveTask> AllOf(const std::vector<ActiveTask>& tasks, Test test) {
    std::vector<ActiveTask> found;
    std::ranges::copy_if(tasks, std::back_inserter(found), test);
    return found;
}
}  // namespace

const Episode* ActiveTaskCollection::ActiveEpisode() const {
    return episodeModel_.CurrentEpisode();
}

std::vector<ActiveTask> ActiveTaskCollection::IterateActiveTasks() const {
    return AllOf(activeTasks_, IsOpen);
}

// ---------------------------------------------------------------- what there is to do
bool ActiveTaskCollection::IsAtEndOfEpisodeButNotStory() const {
    // An empty list also passes the first test, so without any tasks the answer depends on the end
    // of content alone.
    return std::ranges::none_of(activeTasks_, IsOpen) &&
           !taskEndOfContentProvider_.IsEndOfContent();
}

bool ActiveTaskCollection::HasAnyActiveTasks() const {
    // A finished episode counts as something to do as long as the content hasn't ended.
    return std::ranges::any_of(activeTasks_, IsOpen) || IsAtEndOfEpisodeButNotStory();
}

// Unlike HasAnyActiveTasks, this makes no exception for a finished episode: an open automatic task
// must really exist.
bool ActiveTaskCollection::HasAnyActiveAutomaticTasks() const {
    return std::ranges::any_of(
        activeTasks_, [](const ActiveTask& task) { return IsOpen(task) && task.data->automatic; });
}

// Only the numbers are compared, so currencyAmount must be in the currency of the task's cost.
bool ActiveTaskCollection::CanTaskBePurchased(const ActiveTask& task, int currencyAmount) const {
    if (task.isComplete) return false;
    const auto cost = taskCostCalculator_.TryGetCostFromTask(ActiveEpisode(), *task.data);
    // With a cost of 3, an amount of 3 is enough and 2 isn't. The first playable task passes
    // whatever the amount, and it is the only one that passes without a cost.
    return (cost && currencyAmount >= cost->amount) ||
           firstTaskEvaluator_.IsTaskIdFirstPlayableTask(task.data->id);
}

// Each task is checked against the full amount. With 3 held and two open tasks at 2 each, the
// result is 2, although the money covers just one of them.
int ActiveTaskCollection::CountAffordableActiveTasks(int currencyAmount) const {
    const auto affordable = std::ranges::count_if(activeTasks_, [&](const ActiveTask& task) {
        return CanTaskBePurchased(task, currencyAmount);
    });
    // At the end of an episode no task is open, yet the result is 1, so that callers testing for
    // more than 0 still offer the way to the tasks.
    return affordable == 0 && IsAtEndOfEpisodeButNotStory() ? 1 : int(affordable);
}

// ---------------------------------------------------------------- places
int ActiveTaskCollection::CountActiveTasksInLocation(std::string_view locationId) const {
    return int(std::ranges::count_if(IterateTasksInLocation(locationId), IsOpen));
}

// Includes completed tasks, so callers that want open ones must filter, as
// CountActiveTasksInLocation does.
std::vector<ActiveTask> ActiveTaskCollection::IterateTasksInLocation(
    std::string_view locationId) const {
    return AllOf(activeTasks_,
                 [&](const ActiveTask& task) { return task.data->locationId == locationId; });
}

bool ActiveTaskCollection::IsLocationIdActive(std::string_view locationId) const {
    return CountActiveTasksInLocation(locationId) > 0;
}

std::optional<std::string> ActiveTaskCollection::TryFindLocationIdFromActiveTasks(
    const std::vector<std::string>& prioritizedLocationIds) const {
    // The order of the tasks decides, not that of the given ids: if the ids are A and B and an
    // open task in B comes first, the result is B.
    auto found = FirstOf(activeTasks_, [&](const ActiveTask& task) {
        return IsOpen(task) && Contains(prioritizedLocationIds, task.data->locationId);
    });
    // Falls back to any open task, so the result is empty only if none is open.
    if (!found) found = FirstOf(activeTasks_, IsOpen);
    return found ? std::optional(found->data->locationId) : std::nullopt;
}

std::optional<ActiveTask> ActiveTaskCollection::TryFindCompletedTaskFromCustomizableId(
    std::string_view customizableId) const {
    // An open task with the same customizable is passed over.
    return FirstOf(activeTasks_, [&](const ActiveTask& task) {
        return task.isComplete && task.data->mainCustomizableId == customizableId;
    });
}

// ---------------------------------------------------------------- its controller
ActiveTaskCollectionController::ActiveTaskCollectionController(
    IActiveTaskCollection& activeTaskCollection, IEpisodeModel& episodeModel,
    ITaskEvents& taskEvents, ITaskTreeFactory& taskTreeFactory, const ITaskProgressBarController&)
    : activeTaskCollection_(activeTaskCollection),
      episodeModel_(episodeModel),
      taskTreeFactory_(taskTreeFactory),
      episodeChanged_(episodeModel.CurrentEpisodeChanged.Connect([this] { Refresh(); })),
      taskCompleted_(
          taskEvents.TaskCompleted.Connect([this](const std::string&, const ITaskTree& tree,
                                                  const std::string&) { TaskCompleted(tree); })) {}

void ActiveTaskCollectionController::TaskCompleted(const ITaskTree& taskTree) {
    const Episode* const episode = episodeModel_.CurrentEpisode();
    // Compares ids because the completed tree needn't be the same object as the one that Refresh
    // creates. Tasks of other stories leave the list alone.
    if (episode && episode->story && episode->story->data.id == taskTree.Data().id) Refresh();
}

void ActiveTaskCollectionController::Refresh() {
    // Comes before the check for an episode, so that old tasks disappear even if there is no
    // current episode or it has no story.
    activeTaskCollection_.Clear();
    const Episode* const episode = episodeModel_.CurrentEpisode();
    if (episode && episode->story) {
        const auto tree = taskTreeFactory_.CreateFromAsset(*episode->story);
        // The collection keeps these pointers after the local tree variable is gone, so the task
        // data must live longer than this call. Open tasks are added first and therefore come
        // before completed ones in searches.
        for (const StoryTaskData* const task : tree->GetActiveTasks())
            activeTaskCollection_.Add({task, false});
        for (const StoryTaskData* const task : tree->GetCompletedTasks())
            activeTaskCollection_.Add({task, true});
    }
    // Called once, after the list is full, and also when it stays empty, so that listeners can
    // drop what they showed before.
    activeTaskCollection_.InvokeChanged();
}
