// Reports where players skip parts of a scene.
#pragma once
#include "TaskEventFactory.h"

class Cutscene;
struct IAnalytics;

class TaskSkipAnalytics {
public:
    TaskSkipAnalytics(IAnalytics& analytics, const IEpisodeModel& episodeModel,
                      const ITaskCostCalculator& taskCostCalculator)
        : analytics_(analytics), events_(episodeModel, taskCostCalculator) {}
    // Reports skips for as long as you keep the connections.
    std::vector<Connection> TrackCutscene(Cutscene& cutscene, const StoryTaskData& taskData,
                                          std::shared_ptr<ITaskTree> taskTree);

private:
    IAnalytics& analytics_;
    TaskEventFactory events_;
};
