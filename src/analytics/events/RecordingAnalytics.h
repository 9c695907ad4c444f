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

    // An event whose class none of these functions adds is an error, as it is in the program.
    RecordingAnalytics(std::initializer_list<RegisterEvents> modules = {})
        : PlainAnalytics(classes_) {
        classes_.Add<ClientErrorEvent>();
        for (const RegisterEvents module : modules) module(classes_);
    }

    // What was logged since the last call: a line for each event, with the parameters that were
    // set.
    std::string Text() { return std::exchange(text_, {}); }
    std::string GlobalState() const;  // as it is now, a line for each parameter

private:
    void Keep(const analytics::Event& event) override { text_ += ToText(event) + "\n"; }

    EventClasses classes_;
    std::string text_;
};
