// Reports mistakes in the calendar's runs to analytics. If several reports in a row are about the
// same run, only the first one is sent.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/text/errors.h"

#include <utility>

class RunErrorReporter {
public:
    RunErrorReporter(IAnalytics& analytics, const char* errorName)
        : analytics_(analytics), errorName_(errorName) {}

    void Report(const std::string& runId, const std::string& problem) {
        if (std::exchange(reportedRun_, runId) != runId)
            analytics_.LogEvent(
                ClientErrorEvent(errorName_, CallStack(), nullptr, {problem, runId}));
    }

private:
    IAnalytics& analytics_;
    const char* const errorName_;
    std::string reportedRun_;
};
