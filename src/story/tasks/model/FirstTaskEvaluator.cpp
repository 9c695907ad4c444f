/*
 * Finds the first task and the first one to choose by reading the current episode's tree afresh on
 * each call. Three of the queries go through TreeAfterFirstEpisode, and its null result makes them
 * answer false. The query about completion gets the tree directly, so the first episode isn't
 * excluded there. Only the id of the first episode is kept between calls.
 */
#include "FirstTaskEvaluator.h"

#include "TaskTree.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"

namespace {
std::string FirstTaskIdOf(const ITaskTree& tree) {
    // Roots come in the order of the episode's file, so with several roots the one listed first
    // wins.
    const StoryTasks roots = tree.GetRoots();
    return roots.empty() ? "" : roots.front()->id;
}

// The root task plays by itself, and the player can choose the one that follows it.
std::string FirstPlayableTaskIdOf(const ITaskTree& tree) {
    // Skips roots that no task depends on. With roots a and b, where only c depends on b, the
    // result is c. Other dependencies of c aren't looked at here.
    for (const StoryTaskData* const root : tree.GetRoots())
        if (const StoryTasks following = tree.GetDependingTasks(root->id); !following.empty())
            return following.front()->id;
    return "";
}
}  // namespace

std::shared_ptr<ITaskTree> FirstTaskEvaluator::TreeAfterFirstEpisode() {
    if (!firstEpisodeId_) {
        const auto episodes = episodeProgressionModel_.GetProgression()->IterateAll();
        // The list is tested first because front() on an empty one is undefined.
        firstEpisodeId_ = episodes.empty() ? "" : episodes.front()->id;
    }
    const Episode* const episode = episodeModel_.CurrentEpisode();
    return episode && episode->id != *firstEpisodeId_
               ? CurrentTaskTree(episodeModel_, taskTreeFactory_)
               : nullptr;
}

bool FirstTaskEvaluator::IsTaskIdFirst(std::string_view taskId) {
    // Holding the pointer keeps the tree alive while its tasks are read.
    const auto tree = TreeAfterFirstEpisode();
    return tree && FirstTaskIdOf(*tree) == taskId;
}

bool FirstTaskEvaluator::IsTaskIdFirstPlayableTask(std::string_view taskId) {
    const auto tree = TreeAfterFirstEpisode();
    return tree && FirstPlayableTaskIdOf(*tree) == taskId;
}

bool FirstTaskEvaluator::IsCurrentTaskFirstPlayableTask() {
    const auto tree = TreeAfterFirstEpisode();
    if (!tree) return false;
    const std::string first = FirstPlayableTaskIdOf(*tree);
    // IsTaskActive doesn't check that the id exists: one that isn't completed and has no
    // dependencies counts as active. The lookup comes first, so an id without a task gives false.
    return tree->GetTaskFromId(first) && tree->IsTaskActive(first);
}

bool FirstTaskEvaluator::IsFirstTaskFromCurrentEpisodeCompleted() {
    const auto tree = CurrentTaskTree(episodeModel_, taskTreeFactory_);
    return tree && tree->IsTaskCompleted(FirstTaskIdOf(*tree));
}
