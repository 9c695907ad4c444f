// Changes the player's choices as if the story had been played up to a certain task.
#pragma once
#include "story/repairs/IncludeTask.h"

#include <memory>
#include <string>
#include <vector>

struct Episode;
struct StoryTaskData;
struct TaskTreeData;

// Everything before the task counts as played, and the task itself if it's included. Without an id,
// nothing counts as played.
struct PlayedEpisode {
    const Episode* episode;
    std::string taskId;
    IncludeTask includeTask = IncludeTask::No;
};

struct ICustomizablesUnlocker {
    virtual ~ICustomizablesUnlocker() = default;
    // Resets everything that these episodes change, then repeats the changes of what counts as
    // played, in order. Where these changes let the player choose, the earlier choice is kept.
    // Returns at once, because the scenes have to be loaded first. Unlockers wait for each other,
    // and each makes its changes within one frame.
    virtual void Unlock(std::vector<PlayedEpisode> episodes) = 0;
    // The last task of the tree, or null.
    virtual const StoryTaskData* GetLastTask(const TaskTreeData& taskTreeData) const = 0;
};

struct ICustomizablesUnlockerFactory {
    virtual ~ICustomizablesUnlockerFactory() = default;
    virtual std::shared_ptr<ICustomizablesUnlocker> Create() = 0;  // create a new one for each use
};
