// Keeps what services outside of the house were told in this run, for a command that prints it.
#pragma once
#include "analytics/events/IExternalAnalytics.h"

#include <string>
#include <vector>

class Commands;

class ToldMilestones : IExternalAnalyticsListener {
public:
    ToldMilestones(Commands& commands, IExternalAnalytics& externalAnalytics);

private:
    void Track(std::string_view eventName, const ExternalValue& value) override;

    std::vector<std::string> told_;
};
