// Where every module tells what happened: analytics.LogEvent(LifeUsedEvent(4, "level")).
#pragma once
#include "AnalyticsEvent.h"
#include "foundation/events/event.h"

struct IEventDecorator;

// A value of the program's state that goes with the events, such as the player's country.
struct IStatefulParameter {
    virtual ~IStatefulParameter() = default;
    virtual std::string GetName() const = 0;
    virtual struct ParameterValue GetValue() const = 0;  // read once for each decision
};

namespace analytics {
struct Event;
}

struct IAnalytics {
    virtual ~IAnalytics() = default;

    // The record is on disk when this returns. Decorators fill in what the event leaves open.
    virtual void LogEvent(AnalyticsEvent& event) = 0;
    void LogEvent(AnalyticsEvent&& event) { LogEvent(event); }

    // Both last as long as the connection is kept.
    virtual Connection Register(const IStatefulParameter& parameter) = 0;
    virtual Connection RegisterDecorator(const IEventDecorator& decorator) = 0;

    // For each record, inside the call that logged it.
    Event<const analytics::Event&> EventLogged;
};
