/*
 * Listens to the outside analytics and turns each tracked event into one line of text, which the
 * console command prints in the order of arrival.
 */
#include "ReportedMilestones.h"

#include "foundation/console/commands.h"

ReportedMilestones::ReportedMilestones(Commands& commands, IExternalAnalytics& externalAnalytics) {
    externalAnalytics.RegisterListener(*this);
    commands.Add("Analytics.Milestones",
                 "Lists the milestones that were reported to outside services in this run", [this] {
                     for (const std::string& milestone : milestones_) PrintLine(milestone);
                 });
}

void ReportedMilestones::Track(std::string_view eventName, const ExternalValue& value) {
    const std::string text = ToText(value);
    // The name "win" with the text "3" becomes "win 3"; without a text there is no trailing space.
    milestones_.push_back(std::string(eventName) + (text.empty() ? "" : " " + text));
}
