// Takes the player to any task of the present episode.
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

    std::shared_ptr<ITaskTree> CurrentTree() const;  // or none
    // All that comes before it is done, and nothing else: it is open. Skipping past it does it,
    // too. What was chosen on the way follows over the next frames.
    void SetTaskActive(const std::string& taskId, IncludeTask skipPastTask);

private:
    IEpisodeModel& episodeModel_;
    ITaskTreeFactory& taskTreeFactory_;
    ICustomizablesUnlockerFactory& customizablesUnlockerFactory_;
    IStoryReloader& storyReloader_;
};
