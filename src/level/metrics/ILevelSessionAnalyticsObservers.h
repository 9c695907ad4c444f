// For features that log analytics events about some kinds of levels.
#pragma once

class LevelPlayingContext;
struct ILevelSessionData;

// The functions correspond to events in ILevelSessionEvents.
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
    // The observer must live as long as the program.
    virtual void Register(ILevelSessionAnalyticsObserver& observer) = 0;
};
