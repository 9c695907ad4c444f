// Takes the player to any task of the current episode.
#pragma once
#include "ICustomizablesUnlocker.h"

struct IEpisodeModel;
struct IStoryReloader;
struct ITaskTree;
struct ITaskTreeFactory;

class TaskJumper {
public:
    TaskJumper(IEpisodeModel& episodeModel, ITaskTreeFactory& taskTreeFactory,
               ICustomizablesUnlockerFactory& customizablesUnlockerFactory,
               IStoryReloader& storyReloader)
        : episodeModel_(episodeModel),
          taskTreeFactory_(taskTreeFactory),
          customizablesUnlockerFactory_(customizablesUnlockerFactory),
          storyReloader_(storyReloader) {}

    std::shared_ptr<ITaskTree> CurrentTree() const;  // or null
    // Opens the task: completes everything before it, and nothing else. With IncludeTask::Yes, the
    // task itself is also completed. The choices made on the way follow over the next frames.
    void SetTaskActive(const std::string& taskId, IncludeTask skipPastTask);

private:
    IEpisodeModel& episodeModel_;
    ITaskTreeFactory& taskTreeFactory_;
    ICustomizablesUnlockerFactory& customizablesUnlockerFactory_;
    IStoryReloader& storyReloader_;
};
