// Analytics for the tests of modules that log:
//
//   RecordingAnalytics analytics{RegisterLifeEvents};
//   Lives lives{analytics};
//   lives.Use();
//   EXPECT_EQ(analytics.Text(), "lifeUsed LivesLeft=4\n");
#pragma once
#include "PlainAnalytics.h"

#include <initializer_list>

class RecordingAnalytics : public PlainAnalytics {
public:
    using RegisterEvents = void (*)(EventClasses&);

    // The functions add the event classes. As in the game, logging an event of any other class
    // throws.
    RecordingAnalytics(std::initializer_list<RegisterEvents> modules = {})
        : PlainAnalytics(classes_) {
        classes_.Add<ClientErrorEvent>();
        for (const RegisterEvents module : modules) module(classes_);
    }

    // The events since the last call: one line for each, with the parameters that were set.
    std::string Text() { return std::exchange(text_, {}); }
    std::string GlobalState() const;  // the current values, one line for each parameter

private:
    void Record(const analytics::Event& event) override { text_ += ToText(event) + "\n"; }

    EventClasses classes_;
    std::string text_;
};
