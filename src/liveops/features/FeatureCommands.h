// Shows the live features, and has scripts say themselves what begins.
#pragma once
#include "IFeatureCalendar.h"
#include "cloud/requests/ITargetingParametersHandler.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>

class Commands;
struct IFeatureManager;

class FeatureCommands : public IFeatureCalendar, ITargetingParametersProvider {
public:
    FeatureCommands(Commands& commands, IFeatureManager& features,
                    ITargetingParametersHandler& targetingParameters);

    // The service has been told to do something. If that changes what is on, the game knows it when
    // this ends.
    Routine OnServiceAction(const std::string& action, std::string_view words);

    bool BeginsFeatures() const override { return calendarRuns_; }

private:
    Json GetAdditionalTargetingParameters() const override;
    void Print() const;

    IFeatureManager& features_;
    bool calendarRuns_;
};

// Asks for the calendar, and waits for the answer.
Routine AskForFeatures(IFeatureManager* features);
