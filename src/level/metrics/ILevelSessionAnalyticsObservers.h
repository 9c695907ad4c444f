// For modules that tell analytics about visits to some kinds of levels.
#pragma once

class LevelPlayingContext;
struct ILevelSessionData;

// The same six moments as ILevelSessionEvents.
struct ILevelSessionAnalyticsObserver {
    virtual ~ILevelSessionAnalyticsObserver() = default;
    virtual bool IsObservingContext(const LevelPlayingContext& context) const = 0;
    virtual void ReceivedSessionStarted(const ILevelSessionData&) {}
    virtual void ReceivedAbandonedPreAttempt(const ILevelSessionData&) {}
    virtual void ReceivedAttemptStarted(const ILevelSessionData&) {}
    virtual void ReceivedContinue(const ILevelSessionData&) {}
    virtual void ReceivedFinalResult(const ILevelSessionData&) {}
    virtual void ReceivedSessionEnded(const ILevelSessionData&) {}
};

struct ILevelSessionAnalyticsObservers {
    virtual ~ILevelSessionAnalyticsObservers() = default;
    // The observer is kept for as long as the program lives.
    virtual void Register(ILevelSessionAnalyticsObserver& observer) = 0;
};
