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
    // Opens the task: completes all tasks that it depends on, and no others. With IncludeTask::Yes,
    // the task itself is also completed. The player's choices are changed later, once the scenes
    // are loaded.
    void SetTaskActive(const std::string& taskId, IncludeTask skipPastTask);

private:
    IEpisodeModel& episodeModel_;
    ITaskTreeFactory& taskTreeFactory_;
    ICustomizablesUnlockerFactory& customizablesUnlockerFactory_;
    IStoryReloader& storyReloader_;
};
