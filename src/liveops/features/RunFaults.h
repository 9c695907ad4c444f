// Reports mistakes in the calendar's runs to analytics. Repeated reports about the same run are
// ignored.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/text/errors.h"

#include <utility>

class RunFaults {
public:
    RunFaults(IAnalytics& analytics, const char* errorName)
        : analytics_(analytics), errorName_(errorName) {}

    void Tell(const std::string& runId, const std::string& problem) {
        if (std::exchange(reportedRun_, runId) != runId)
            analytics_.LogEvent(
                ClientErrorEvent(errorName_, CallStack(), nullptr, {problem, runId}));
    }

private:
    IAnalytics& analytics_;
    const char* const errorName_;
    std::string reportedRun_;
};
