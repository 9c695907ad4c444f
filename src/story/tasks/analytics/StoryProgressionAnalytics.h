// Reports how long tasks take, and the looks that players choose for things and people.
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
    // In seconds. 0 for a task that wasn't started, or if the clock was set back.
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
