// Calls each observer for the kinds of levels that it wants to observe.
#pragma once
#include "ILevelSessionAnalyticsObservers.h"
#include "foundation/events/event.h"

#include <vector>

struct ILevelSessionEvents;

class LevelSessionAnalyticsObservers : public ILevelSessionAnalyticsObservers {
public:
    explicit LevelSessionAnalyticsObservers(ILevelSessionEvents& events);
    void Register(ILevelSessionAnalyticsObserver& observer) override {
        observers_.push_back(&observer);
    }

private:
    using ObserverMethod = void (ILevelSessionAnalyticsObserver::*)(const ILevelSessionData&);
    Connection ForwardEvent(Event<const ILevelSessionData&>& event, ObserverMethod moment);

    std::vector<ILevelSessionAnalyticsObserver*> observers_;
    std::vector<Connection> connections_;
};
