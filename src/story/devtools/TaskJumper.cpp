/*
 * Moves the current episode to a task by rewriting which tasks are completed. The order is fixed:
 * the episode is reopened, the unlocker is given the target, the completed tasks are replaced, and
 * the reload comes last so that it starts from the new state.
 */
#include "TaskJumper.h"

#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/repairs/IStoryReloader.h"
#include "story/tasks/model/TaskTree.h"
#include "story/tasks/model/TaskTreeGraph.h"

std::shared_ptr<ITaskTree> TaskJumper::CurrentTree() const {
    return CurrentTaskTree(episodeModel_, taskTreeFactory_);
}

void TaskJumper::SetTaskActive(const std::string& taskId, IncludeTask skipPastTask) {
    // Needs a current episode with a tree, as neither pointer is checked here.
    const Episode& episode = *episodeModel_.CurrentEpisode();
    const auto tree = CurrentTree();
    episodeModel_.UncompleteEpisode(episode.id);
    customizablesUnlockerFactory_.Create()->Unlock({{&episode, taskId, skipPastTask}});

    // If the task needs a and b, this holds those two: a is set silently and b is completed with
    // notice. With IncludeTask::Yes the task itself is the last one.
    auto done = TaskTreeDependenciesResolver(tree->Data()).FindAllDependenciesOfTask(taskId);
    if (skipPastTask == IncludeTask::Yes) done.push_back(taskId);
    if (done.empty()) {
        tree->SetCompletedTasks({});
    } else {
        // Completes the last one as players do, so that listeners are notified.
        std::string last = std::move(done.back());
        done.pop_back();
        tree->SetCompletedTasks(std::move(done));
        tree->CompleteTask(std::move(last));
    }
    storyReloader_.Reload();
}
