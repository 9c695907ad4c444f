#include "WinStreakProgression.h"

#include "IWinStreak.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "level/next/ILevelInfo.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/LevelSessionData.h"

// ---------------------------------------------------------------- analytics events
void WinStreakTierBaseEvent::Members(MemberList& m) {
    m("LevelSessionId", LevelSessionId, "The level session id wrapped around a full level attempt");
    m("TierReached", TierReached, "The new tier that was reached.");
    m("MaxAvailableTier", MaxAvailableTier, "The highest available tier to reach.");
    m("LevelNumber", LevelNumber, "The level number in a given level database");
    m("LevelFilename", LevelFilename, "The file name of the level asset");
    m("UserProgression", UserProgression, "The players main progression");
}

EventInfo WinStreakTierReachedEvent::Info() const {
    return {
        .name = "winStreakTierReached",
        .category = "WinStreak",
        .description = "This event is sent when a new tier in the win streak has been reached."};
}

EventInfo WinStreakTierLostEvent::Info() const {
    return {.name = "winStreakTierLost",
            .category = "WinStreak",
            .description = "This event is sent when a tier in the win streak has been lost."};
}

void AddWinStreakEvents(EventClasses& events) {
    events.Add<WinStreakTierReachedEvent>();
    events.Add<WinStreakTierLostEvent>();
}

void WinStreakAnalytics::LogEvent(const ILevelInfo& levelInfo) const {
    const int now = winStreak_.CurrentTier(), before = winStreak_.LastTier();
    if (now == before) return;
    if (now != 0)
        Log(WinStreakTierReachedEvent(), now, levelInfo);
    else
        Log(WinStreakTierLostEvent(), before, levelInfo);
}

void WinStreakAnalytics::Log(WinStreakTierBaseEvent&& event, int tier,
                             const ILevelInfo& levelInfo) const {
    event.LevelSessionId = levelSessionIdReader_.LevelSessionId();
    event.TierReached = tier;
    event.MaxAvailableTier = winStreak_.GetMaxAvailableTier();
    event.LevelNumber = levelInfo.LumoraLevel().LevelIndex() + 1;
    event.LevelFilename = levelInfo.LumoraLevel().FileName();
    event.UserProgression = mainProgression_.GetProgress();
    analytics_.LogEvent(event);
}

// ---------------------------------------------------------------- around an attempt
WinStreakProgression::WinStreakProgression(IWinStreak& winStreak,
                                           const WinStreakAnalytics& winStreakAnalytics)
    : winStreak_(winStreak),
      winStreakAnalytics_(winStreakAnalytics),
      lastTier_(winStreak.CurrentTier()) {}

void WinStreakProgression::Reset(const ILevelInfo& levelInfo) {
    lastTier_ = winStreak_.CurrentTier();
    if (FlowContextMatching::IsMainFlow(levelInfo.Context())) winStreak_.Reset();
}

void WinStreakProgression::NotifyOnLostProgression(const ILevelInfo& levelInfo) {
    if (FlowContextMatching::IsMainFlow(levelInfo.Context()))
        winStreakAnalytics_.LogEvent(levelInfo);
}

// Adds one tier at a time, so that LastTier is then the tier just below the new one.
void WinStreakProgression::ProgressBasedOnLastReachedTier(const ILevelInfo& levelInfo) {
    if (!FlowContextMatching::IsMainFlow(levelInfo.Context())) return;
    for (int i = 0; i <= lastTier_; ++i)
        if (winStreak_.CurrentTier() <= lastTier_) winStreak_.TierIncrement();
    winStreakAnalytics_.LogEvent(levelInfo);
}
