#include "RecordingAnalytics.h"

#include <stdexcept>

RecordingAnalytics::RecordingAnalytics(std::initializer_list<RegisterEvents> modules) {
    classes_.Add<ClientErrorEvent>();
    for (const RegisterEvents module : modules) module(classes_);
}

void RecordingAnalytics::LogEvent(AnalyticsEvent& event) {
    const std::string name = event.Info().name;
    if (!classes_.Find(event)) throw std::logic_error("No event definition for " + name);
    decorators_.InvokeDecorators(event);
    analytics::Event logged{name, {}, MemberInfoUtils::GetAllProperties(event)};
    text_ += name;
    for (const analytics::Parameter& parameter : logged.EncodedParameters)
        if (parameter.Value.IsSet()) text_ += " " + parameter.Id + "=" + ToText(parameter.Value);
    text_ += "\n";
    EventLogged.Raise(logged);
}

std::string RecordingAnalytics::GlobalState() const {
    std::string lines;
    for (const IStatefulParameter* const parameter : parameters_.All())
        lines += parameter->GetName() + "=" + ToText(parameter->GetValue()) + "\n";
    return lines;
}
