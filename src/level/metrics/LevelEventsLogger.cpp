#include "LevelEventsLogger.h"

#include "ILevelMetricsReader.h"
#include "LevelEventDecorators.h"
#include "LevelEvents.h"
#include "analytics/events/IAnalytics.h"
#include "analytics/events/IExternalAnalytics.h"
#include "board/goals/IGoalsTracker.h"
#include "level/next/ILevelInfo.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelPlayStateReader.h"
#include "level/session/ILevelSessionData.h"

#include <cmath>

static constexpr int lastProgressWithInvalidInput = 20;  // after that, players know what to touch

static float GoalHealthLeft(const ILevelSessionData& data) {
    const auto* const metrics = data.GetCustomData<ILevelMetricsReader>();
    float health = 0;
    if (metrics)
        for (const IGoalData* const goal : metrics->GetGoalsLeft())
            health += float(goal->GoalHealthLeft());
    return health;
}

LevelEventsLogger::LevelEventsLogger(const LevelEventsServices& services,
                                     LevelSessionIdDecorator& sessionIdDecorator)
    : services_(services),
      sessionIdDecorator_(sessionIdDecorator),
      mainData_(services.endOfContentLevelsPersistenceReader),
      powerPiecesDataCollector_(services.levelAttemptsEvents),
      inputDataCollector_(services.levelAttemptsEvents) {}

LevelEventSources LevelEventsLogger::SourcesOf(const ILevelSessionData& data) const {
    return {data, data.GetCustomData<GameboardGetter>()->gameboard, services_.levelRewardGetter,
            mainData_};
}

// More than 100 if goals have grown since the start. Rounds halves to the even number.
int LevelEventsLogger::CalculateGoalDistance(const ILevelSessionData& data) const {
    if (totalLevelGoalHealth_ <= 0) return 0;
    return int(std::nearbyint(GoalHealthLeft(data) / totalLevelGoalHealth_ * 100));
}

// ---------------------------------------------------------------- events of a session
void LevelEventsLogger::ReceivedSessionStarted(const ILevelSessionData& data) {
    mainData_.Refresh();
    sessionIdDecorator_.SetSessionId(data.SessionId());
}

void LevelEventsLogger::ReceivedAbandonedPreAttempt(const ILevelSessionData&) {
    sessionIdDecorator_.SetSessionId({});
}

void LevelEventsLogger::ReceivedAttemptStarted(const ILevelSessionData& data) {
    services_.analytics.LogEvent(LevelStartedEvent(SourcesOf(data)));
    totalLevelGoalHealth_ = GoalHealthLeft(data);
    services_.externalAnalytics.Track("mission_started");
}

void LevelEventsLogger::ReceivedContinue(const ILevelSessionData& data) {
    services_.analytics.LogEvent(
        LevelContinuedEvent(SourcesOf(data), services_.ddaIds, CalculateGoalDistance(data)));
}

void LevelEventsLogger::ReceivedFinalResult(const ILevelSessionData& data) {
    const LevelState state = data.GetCustomData<ILevelPlayStateReader>()->State();
    LogEnd(data, state);
    services_.analytics.LogEvent(PowerPiecesActivatedEvent(state, powerPiecesDataCollector_));
    if (services_.mainProgression.GetProgress() <= lastProgressWithInvalidInput)
        services_.analytics.LogEvent(
            InvalidInputEvent(inputDataCollector_,
                              data.GetCustomData<ILevelInfo>()->LumoraLevel().FileName(), state));
}

void LevelEventsLogger::LogEnd(const ILevelSessionData& data, LevelState state) {
    const LevelEventSources sources = SourcesOf(data);
    switch (state) {
        case LevelState::Abandoned:
            return services_.analytics.LogEvent(
                LevelAbandonedEvent(sources, services_.ddaIds, CalculateGoalDistance(data)));
        case LevelState::Failed:
            return services_.analytics.LogEvent(
                LevelFailedEvent(sources, services_.ddaIds, CalculateGoalDistance(data)));
        case LevelState::Completed:
            services_.analytics.LogEvent(LevelCompletedEvent(sources, services_.ddaIds));
            return services_.externalAnalytics.Track(
                "level_completed", {data.GetCustomData<ILevelInfo>()->LumoraLevel().LevelNumber()});
        case LevelState::Undetermined: return;
    }
}

void LevelEventsLogger::ReceivedSessionEnded(const ILevelSessionData&) {
    sessionIdDecorator_.SetSessionId({});
}
