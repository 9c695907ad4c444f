// Follows a new player through the game and logs each first step.
#pragma once
#include "FirstTimeUserExperience.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "story/tasks/model/TaskTreeGraph.h"

struct IAgeInfoManager;
struct IApplicationLifeCycleEvents;
struct IEpisodeModel;
struct IExternalAnalytics;
struct ILevelSessionData;
struct ILevelSessionEvents;
struct IMinigameFlowEvents;
struct IPlayCutsceneEvents;
struct ISystemContentLoader;
struct ITutorialEvents;
struct IVideoMatchLevelsEvents;
struct PlayCutsceneEventData;

class FirstTimeUserExperienceAnalyticsSystem {
public:
    // Compared with the id of the task tree; tasks of other trees log no steps.
    static constexpr std::string_view FIRST_EPISODE_STORY_TASKTREE_ID = "Wrenna";

    FirstTimeUserExperienceAnalyticsSystem(
        IAnalytics& analytics, const IUserSettingsGetter<FTUEPersistableState>& state,
        IPlayCutsceneEvents& cutscenes, ILevelSessionEvents& levels,
        ISystemContentLoader& contentLoader, IApplicationLifeCycleEvents& lifeCycle,
        IMinigameFlowEvents& minigames, ITutorialEvents& tutorials, IAgeInfoManager& terms,
        IVideoMatchLevelsEvents& dreams);

    // Public because Register.cpp gives it out as IFirstTimeUserExperienceAnalytics. It's declared
    // before the connections so that it's built before them and destroyed after them, since their
    // handlers use it.
    FirstTimeUserExperienceAnalytics analytics;

private:
    Routine LoadGame();
    void TaskStarted(const PlayCutsceneEventData& data);
    void TaskCompleted(const PlayCutsceneEventData& data);
    // ofFirstLevel must be Level1Start or Level1End, as the steps of later levels are counted on
    // from it.
    void LogLevel(const ILevelSessionData& session, FirstTimeUserExperienceStep ofFirstLevel);

    TaskTreeIndexCalculator taskIndices_;
    // Emptied together when a task of another episode starts.
    Connection taskStarted_, taskCompleted_;
    std::vector<Connection> others_;
};

// Reports each completed episode to outside services.
class ClientExternalAnalytics {
public:
    ClientExternalAnalytics(IExternalAnalytics& externalAnalytics, IEpisodeModel& episodeModel);

private:
    // Keeps the subscription for as long as this object lives.
    const Connection episodeCompleted_;
};
