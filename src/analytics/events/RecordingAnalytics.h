// Analytics for the tests of modules that log:
//
//   RecordingAnalytics analytics{RegisterLifeEvents};
//   Lives lives{analytics};
//   lives.Use();
//   EXPECT_EQ(analytics.Text(), "lifeUsed LivesLeft=4\n");
#pragma once
#include "EventClasses.h"
#include "EventDecorators.h"
#include "IAnalytics.h"
#include "StatefulParameters.h"

#include <initializer_list>

class RecordingAnalytics : public IAnalytics {
public:
    using RegisterEvents = void (*)(EventClasses&);

    // An event whose class none of these functions adds is an error, as it is in the program.
    RecordingAnalytics(std::initializer_list<RegisterEvents> modules = {});

    using IAnalytics::LogEvent;
    void LogEvent(AnalyticsEvent& event) override;
    Connection Register(const IStatefulParameter& parameter) override {
        return parameters_.Register(parameter);
    }
    Connection RegisterDecorator(const IEventDecorator& decorator) override {
        return decorators_.RegisterDecorator(decorator);
    }

    // What was logged since the last call: a line for each event, with the parameters that were
    // set.
    std::string Text() { return std::exchange(text_, {}); }
    std::string GlobalState() const;  // as it is now, a line for each parameter

private:
    EventClasses classes_;
    DecoratorRegistry decorators_;
    StatefulParameters parameters_;
    std::string text_;
};
