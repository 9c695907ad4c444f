// Logs the analytics events about level sessions.
#pragma once
#include "AttemptEvents.h"
#include "ILevelSessionAnalyticsObservers.h"
#include "LevelEventBase.h"

class LevelSessionIdDecorator;
struct IAnalytics;
struct IDynamicDifficultyAdjustmentDataIds;
struct IExternalAnalytics;
struct IMainProgressionModel;

struct LevelEventsServices {
    IAnalytics& analytics;
    IExternalAnalytics& externalAnalytics;
    ILevelRewardGetter& levelRewardGetter;
    ILevelSessionAnalyticsObservers& levelAnalyticsObservers;
    ILevelAttemptsEvents& levelAttemptsEvents;
    IMainProgressionModel& mainProgression;
    IEndOfContentLevelsPersistenceReader& endOfContentLevelsPersistenceReader;
    IDynamicDifficultyAdjustmentDataIds& ddaIds;
};

class LevelEventsLogger : public ILevelSessionAnalyticsObserver {
public:
    LevelEventsLogger(const LevelEventsServices& services,
                      LevelSessionIdDecorator& sessionIdDecorator);

    bool IsObservingContext(const LevelPlayingContext&) const override { return true; }
    void ReceivedSessionStarted(const ILevelSessionData& data) override;
    void ReceivedAbandonedPreAttempt(const ILevelSessionData& data) override;
    void ReceivedAttemptStarted(const ILevelSessionData& data) override;
    void ReceivedContinue(const ILevelSessionData& data) override;
    void ReceivedFinalResult(const ILevelSessionData& data) override;
    void ReceivedSessionEnded(const ILevelSessionData& data) override;

private:
    LevelEventSources SourcesOf(const ILevelSessionData& data) const;
    int CalculateGoalDistance(const ILevelSessionData& data) const;
    void LogEnd(const ILevelSessionData& data, LevelState state);

    const LevelEventsServices services_;
    LevelSessionIdDecorator& sessionIdDecorator_;
    MainLevelDatabaseCollector mainData_;
    PowerPiecesDataCollector powerPiecesDataCollector_;
    InputDataCollector inputDataCollector_;
    float totalLevelGoalHealth_ = 0;  // when the attempt began
};
