// Shows the live features, and has scripts say themselves what begins.
#pragma once
#include "cloud/requests/ITargetingParametersHandler.h"
#include "foundation/fibers/routine.h"

#include <string>
#include <string_view>

class Commands;
struct IFeatureManager;

class FeatureCommands : ITargetingParametersProvider {
public:
    FeatureCommands(Commands& commands, IFeatureManager& features,
                    ITargetingParametersHandler& targetingParameters);

    // The service has been told to do something. If that changes what is on, the game knows it when
    // this ends.
    Routine OnServiceAction(const std::string& action, std::string_view words);

private:
    // In runs for commands the calendar begins nothing by itself, so that they stay as they are.
    Json GetAdditionalTargetingParameters() const override;
    void Print() const;

    IFeatureManager& features_;
    bool calendarRuns_;
};

// Asks for the calendar, and waits for the answer.
Routine AskForFeatures(IFeatureManager* features);
