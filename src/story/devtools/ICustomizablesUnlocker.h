// Puts what the player has chosen into the state that playing the story would have brought.
#pragma once
#include "story/repairs/IncludeTask.h"

#include <memory>
#include <string>
#include <vector>

struct Episode;
struct StoryTaskData;
struct TaskTreeData;

// All that comes before the task has been played, and the task itself if it is included. Without an
// id nothing has.
struct PlayedEpisode {
    const Episode* episode;
    std::string taskId;
    IncludeTask includeTask = IncludeTask::No;
};

struct ICustomizablesUnlocker {
    virtual ~ICustomizablesUnlocker() = default;
    // Everything that these episodes change is reset, then it is changed in their order. Where the
    // player had chosen something, it stays so. Returns at once: the scenes have to be loaded
    // first. One unlocker waits for another, and each makes its changes within one frame.
    virtual void Unlock(std::vector<PlayedEpisode> episodes) = 0;
    // The one with which the story ends, or none.
    virtual const StoryTaskData* GetLastTask(const TaskTreeData& taskTreeData) const = 0;
};

struct ICustomizablesUnlockerFactory {
    virtual ~ICustomizablesUnlockerFactory() = default;
    virtual std::shared_ptr<ICustomizablesUnlocker> Create() = 0;  // one for each use
};
