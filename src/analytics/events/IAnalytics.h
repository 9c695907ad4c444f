// All modules log their events here: analytics.LogEvent(LifeUsedEvent(4, "level")).
#pragma once
#include "AnalyticsEvent.h"
#include "foundation/events/event.h"

struct IEventDecorator;

// A value of the game's state that is sent along with events, such as the number of lives.
struct IStatefulParameter {
    virtual ~IStatefulParameter() = default;
    virtual std::string GetName() const = 0;
    virtual struct ParameterValue GetValue() const = 0;  // read for each event, so it must be fast
};

namespace analytics {
struct Event;
}

struct IAnalytics {
    virtual ~IAnalytics() = default;

    // The record is on disk when this returns, unless the disk fails. Decorators fill in the shared
    // parameters first.
    virtual void LogEvent(AnalyticsEvent& event) = 0;
    void LogEvent(AnalyticsEvent&& event) { LogEvent(event); }

    // Parameters and decorators stay registered while their connection is kept.
    virtual Connection Register(const IStatefulParameter& parameter) = 0;
    virtual Connection RegisterDecorator(const IEventDecorator& decorator) = 0;

    // Raised for each record, within the call that logged it.
    Event<const analytics::Event&> EventLogged;
};
