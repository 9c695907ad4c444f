#include "FeatureCommands.h"

#include "IFeatureManager.h"
#include "engine/host/host.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"

Routine RefreshCalendar(IFeatureManager* features) {
    while (features->IsUpdatingFeatureList()) co_yield NextStep;  // for an older request
    features->UpdateFeatureLists();
    while (features->IsUpdatingFeatureList()) co_yield NextStep;
}

FeatureCommands::FeatureCommands(Commands& commands, IFeatureManager& features,
                                 ITargetingParametersHandler& targetingParameters)
    : features_(features), isCalendarOn_(!Host::Current().IsUnattended()) {
    targetingParameters.RegisterTargetingParametersProvider(*this);
    commands.Add(
        "Features.Print",
        "Lists the live features that the game knows: type, id, state, and the seconds until "
        "the state changes",
        [this] { Print(); });
}

// service/subjects/Calendar.cpp reads this. Without it, features would begin by themselves in games
// that scripts run.
Json FeatureCommands::GetAdditionalTargetingParameters() const {
    return isCalendarOn_ ? Json::Table({}) : Json::Table({{"calendar", "off"}});
}

// These are the actions in service/subjects/Calendar.cpp that change what is on. If one is missing
// here, the game only notices its effect at the next synchronisation.
Routine FeatureCommands::OnServiceAction(const std::string& action, std::string_view words) {
    const bool turnsOn = action == "Calendar" && words.contains("\"on\""),
               turnsOff = action == "Calendar" && words.contains("\"off\"");
    if (turnsOn || turnsOff) isCalendarOn_ = turnsOn;
    if (turnsOn || turnsOff || action == "Begin" || action == "End")
        return RefreshCalendar(&features_);
    return {};
}

// ---------------------------------------------------------------- Features.Print
static void PrintFeature(std::string_view type, std::string_view id, std::string_view state,
                         int secondsLeft) {
    PrintLine(Format("{0} {1} {2} {3}", type, id, state, secondsLeft));
}

// Runs that are over are only kept as ids. These begin with the type, except those of local runs
// and of types that allow several runs at once.
static std::string_view TypeOfRun(std::string_view id, const IFeatureManager& features) {
    std::string_view found = "-";
    for (const IFeatureTypeHandler* const handler : features.GetAllFeatureHandlers()) {
        const std::string_view type = handler->FeatureType();
        if (id.starts_with(type) && id.substr(type.size()).starts_with('-') &&
            type.size() >= found.size())
            found = type;
    }
    return found;
}

void FeatureCommands::Print() const {
    for (const ActivatedFeature& one : features_.GetAllActivatedFeatures())
        PrintFeature(one->GetFeatureData().Type, one->Id(), "active",
                     features_.GetStabilizedTimeLeftToFeatureDurationEnd(*one));
    for (const IFeatureTypeHandler* const handler : features_.GetAllFeatureHandlers())
        for (const FeatureData& one : features_.GetAvailableFeatures(*handler))
            if (!features_.GetActivatedFeature(*handler, one.Id))
                PrintFeature(one.Type, one.Id, "available",
                             features_.GetStabilizedTimeLeftToFeatureActivationWindowClose(one));
    for (const FeatureData& one : features_.GetAllCloudUpcomingFeatures())
        PrintFeature(one.Type, one.Id, "upcoming", features_.GetTimeLeftToFeatureStart(one));
    for (const std::string& id : features_.GetDeactivatedFeatureIds())
        PrintFeature(TypeOfRun(id, features_), id, "over", 0);
}
