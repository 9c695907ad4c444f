// The base of RecordingAnalytics. Like the game's own analytics, it checks that the event's class
// is known, runs the decorators, and notifies listeners.
#pragma once
#include "EventClasses.h"
#include "EventDecorators.h"
#include "IAnalytics.h"
#include "StatefulParameters.h"

class PlainAnalytics : public IAnalytics {
public:
    explicit PlainAnalytics(const EventClasses& classes) : classes_(classes) {}

    using IAnalytics::LogEvent;
    void LogEvent(AnalyticsEvent& event) override;
    Connection Register(const IStatefulParameter& parameter) override {
        return parameters_.Register(parameter);
    }
    Connection RegisterDecorator(const IEventDecorator& decorator) override {
        return decorators_.RegisterDecorator(decorator);
    }

protected:
    virtual void Record(const analytics::Event& event) = 0;
    const StatefulParameters& Parameters() const { return parameters_; }

private:
    const EventClasses& classes_;
    DecoratorRegistry decorators_;
    StatefulParameters parameters_;
};

// "lifeUsed LivesLeft=4": lists the parameters that are set, without those that every record has.
// Personal data can be masked.
enum class PersonalData { Shown, Masked };
std::string ToText(const analytics::Event& event, PersonalData personal = PersonalData::Shown);
