#include "LevelSessionAnalyticsObservers.h"

#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"

LevelSessionAnalyticsObservers::LevelSessionAnalyticsObservers(ILevelSessionEvents& events) {
    using Observer = ILevelSessionAnalyticsObserver;
    connections_.push_back(ForwardEvent(events.SessionStarted, &Observer::ReceivedSessionStarted));
    connections_.push_back(
        ForwardEvent(events.AbandonedPreAttempt, &Observer::ReceivedAbandonedPreAttempt));
    connections_.push_back(ForwardEvent(events.AttemptStarted, &Observer::ReceivedAttemptStarted));
    connections_.push_back(ForwardEvent(events.Continue, &Observer::ReceivedContinue));
    connections_.push_back(ForwardEvent(events.FinalResult, &Observer::ReceivedFinalResult));
    connections_.push_back(ForwardEvent(events.SessionEnded, &Observer::ReceivedSessionEnded));
}

Connection LevelSessionAnalyticsObservers::ForwardEvent(Event<const ILevelSessionData&>& event,
                                                        ObserverMethod moment) {
    return event.Connect([this, moment](const ILevelSessionData& data) {
        for (auto* const observer : observers_)
            if (observer->IsObservingContext(data.Context())) (observer->*moment)(data);
    });
}
