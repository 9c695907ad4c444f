// Lists the live features, and lets scripts decide which of them begin.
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

    // Call this after the service has carried out a command. If that has changed which features are
    // on, requests the new calendar, and waits for it.
    Routine OnServiceAction(const std::string& action, std::string_view words);

    bool IsCalendarOn() const override { return isCalendarOn_; }

private:
    Json GetAdditionalTargetingParameters() const override;
    void Print() const;

    IFeatureManager& features_;
    bool isCalendarOn_;
};

// Requests the calendar, and waits for the answer.
Routine RefreshCalendar(IFeatureManager* features);
