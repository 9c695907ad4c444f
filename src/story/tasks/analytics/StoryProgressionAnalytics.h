// Tells how long tasks take, and what is chosen in them.
#pragma once
#include "TaskEventFactory.h"
#include "foundation/time/date.h"

#include <map>

struct ChosenCustomization;
struct IAnalytics;
struct IChooseCustomizationFlowEvents;
struct IPlayCutsceneEvents;
struct PlayCutsceneEventData;

struct ITaskTimers {
    virtual ~ITaskTimers() = default;
    virtual void AddTimer(const std::string& episodeId, const std::string& taskId) = 0;
    // Seconds; 0 for a task that wasn't started, and when the clock was turned back.
    virtual double GetAndClearTimer(const std::string& episodeId, const std::string& taskId) = 0;
};

class TaskTimers final : public ITaskTimers {
public:
    void AddTimer(const std::string& episodeId, const std::string& taskId) override;
    double GetAndClearTimer(const std::string& episodeId, const std::string& taskId) override;

private:
    std::map<std::string, DateTime> started_;
};

class StoryProgressionAnalytics {
public:
    StoryProgressionAnalytics(IAnalytics& analytics, IPlayCutsceneEvents& playCutsceneEvents,
                              const IEpisodeModel& episodeModel,
                              IChooseCustomizationFlowEvents& chooseCustomizationFlowEvents,
                              const ITaskCostCalculator& taskCostCalculator);

private:
    void TaskStarted(const PlayCutsceneEventData& data);
    void TaskCompleted(const PlayCutsceneEventData& data);

    IAnalytics& analytics_;
    const IEpisodeModel& episodeModel_;
    TaskEventFactory events_;
    TaskTimers taskTimers_;
    const Connection started_, completed_, customizationChosen_;
};
