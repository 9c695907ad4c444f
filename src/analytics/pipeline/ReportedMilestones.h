// Keeps the milestones that were reported to outside services in this run, so that a command can
// list them.
#pragma once
#include "analytics/events/IExternalAnalytics.h"

#include <string>
#include <vector>

class Commands;

class ReportedMilestones : IExternalAnalyticsListener {
public:
    ReportedMilestones(Commands& commands, IExternalAnalytics& externalAnalytics);

private:
    void Track(std::string_view eventName, const ExternalValue& value) override;

    std::vector<std::string> milestones_;
};
