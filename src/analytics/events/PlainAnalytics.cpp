#include "PlainAnalytics.h"

#include <stdexcept>

void PlainAnalytics::LogEvent(AnalyticsEvent& event) {
    const std::string name = event.Info().name;
    if (!classes_.Find(event)) throw std::logic_error("No event definition for " + name);
    decorators_.InvokeDecorators(event);
    const analytics::Event logged{name, {}, MemberInfoUtils::GetAllProperties(event)};
    Keep(logged);
    EventLogged.Raise(logged);
}

std::string ToText(const analytics::Event& event, PersonalData personal) {
    std::string text = event.Name;
    for (const analytics::Parameter& parameter : event.EncodedParameters) {
        if (!parameter.Value.IsSet()) continue;
        const bool masked = parameter.IsPersonal && personal == PersonalData::Masked;
        text += " " + parameter.Id + "=" + (masked ? "***" : ToText(parameter.Value));
    }
    return text;
}
