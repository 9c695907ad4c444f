/*
 * Logs an event in a fixed order: look up its class, decorate it, read its parameters, record it,
 * then tell the listeners.
 */
#include "PlainAnalytics.h"

#include "foundation/collections/contains.h"

#include <algorithm>
#include <stdexcept>

void PlainAnalytics::LogEvent(AnalyticsEvent& event) {
    const std::string name = event.Info().name;
    if (!classes_.Find(event)) throw std::logic_error("No event definition for " + name);
    // Must come before the parameters are read, or the record would lack what the decorators fill
    // in.
    decorators_.InvokeDecorators(event);
    // All parameters go into EncodedParameters, even without slot names; NamedParameters stays
    // empty.
    const analytics::Event logged{name, {}, MemberInfoUtils::GetAllProperties(event)};
    Record(logged);
    EventLogged.Raise(logged);
}

std::string ToText(const analytics::Event& event, PersonalData personal) {
    std::string text = event.Name;
    const auto add = [&](const analytics::Parameter& parameter) {
        if (!parameter.Value.IsSet() || Contains(defaultParameterNames, parameter.Id)) return;
        const bool masked = parameter.IsPersonal && personal == PersonalData::Masked;
        text += " " + parameter.Id + "=" + (masked ? "***" : ToText(parameter.Value));
    };
    std::ranges::for_each(event.NamedParameters, add);
    std::ranges::for_each(event.EncodedParameters, add);
    return text;
}
