// Puts the streak at stake during an attempt, and restores it after a win. Only main levels count.
#pragma once
#include "IWinStreakProgression.h"
#include "analytics/events/AnalyticsEvent.h"

class EventClasses;
struct IAnalytics;
struct ILevelSessionIdReader;
struct IMainProgressionModel;
struct IWinStreak;

// ---------------------------------------------------------------- analytics events
struct WinStreakTierBaseEvent : AnalyticsEvent {
    RequiredParam<std::string> LevelSessionId;
    RequiredParam<int> TierReached, MaxAvailableTier, LevelNumber;
    RequiredParam<std::string> LevelFilename;
    RequiredParam<int> UserProgression;

    void Members(MemberList& m) override;
};

struct WinStreakTierReachedEvent : WinStreakTierBaseEvent {
    EventInfo Info() const override;
};

struct WinStreakTierLostEvent : WinStreakTierBaseEvent {
    EventInfo Info() const override;
};

void AddWinStreakEvents(EventClasses& events);

class WinStreakAnalytics {
public:
    WinStreakAnalytics(const ILevelSessionIdReader& levelSessionIdReader,
                       const IMainProgressionModel& mainProgression, const IWinStreak& winStreak,
                       IAnalytics& analytics)
        : levelSessionIdReader_(levelSessionIdReader),
          mainProgression_(mainProgression),
          winStreak_(winStreak),
          analytics_(analytics) {}

    void LogEvent(const ILevelInfo& levelInfo) const;  // only if the tier has changed

private:
    void Log(WinStreakTierBaseEvent&& event, int tier, const ILevelInfo& levelInfo) const;

    const ILevelSessionIdReader& levelSessionIdReader_;
    const IMainProgressionModel& mainProgression_;
    const IWinStreak& winStreak_;
    IAnalytics& analytics_;
};

// ---------------------------------------------------------------- around an attempt
class WinStreakProgression : public IWinStreakProgression {
public:
    WinStreakProgression(IWinStreak& winStreak, const WinStreakAnalytics& winStreakAnalytics);

    void Reset(const ILevelInfo& levelInfo) override;
    void NotifyOnLostProgression(const ILevelInfo& levelInfo) override;
    void ProgressBasedOnLastReachedTier(const ILevelInfo& levelInfo) override;

private:
    IWinStreak& winStreak_;
    const WinStreakAnalytics& winStreakAnalytics_;
    int lastTier_;  // when the attempt began
};
