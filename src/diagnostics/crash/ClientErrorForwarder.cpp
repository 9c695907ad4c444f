#include "ClientErrorForwarder.h"

#include "IVigilo.h"
#include "analytics/events/EventMembers.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/text/format.h"

#include <algorithm>

namespace {
// If a name appears twice, the first value stays.
void AddTo(IVigilo::Payload& payload, const analytics::Parameter& parameter) {
    constexpr const char* failed = "FAILED_TO_PARSE_EVENT";
    const auto find = [&](std::string_view name) {
        return std::ranges::find(payload, name, &IVigilo::Payload::value_type::first);
    };
    std::string problem;
    if (find(parameter.Id) != payload.end())
        problem = Format("\"{0}\" appears twice", parameter.Id);
    else if (!parameter.Value.IsSet())
        problem = Format("\"{0}\" has no value", parameter.Id);
    if (problem.empty())
        payload.emplace_back(parameter.Id, ToText(parameter.Value));
    else if (const auto there = find(failed); there != payload.end())
        there->second = problem;
    else
        payload.emplace_back(failed, problem);
}
}  // namespace

ClientErrorForwarder::ClientErrorForwarder(IVigilo& vigilo, IAnalytics& analytics)
    : vigilo_(vigilo),
      eventLogged_(
          analytics.EventLogged.Connect([this](const auto& event) { OnAnalyticsEvent(event); })) {}

void ClientErrorForwarder::OnAnalyticsEvent(const analytics::Event& event) {
    if (event.Name != "clientError") return;
    IVigilo::Payload payload;
    for (const analytics::Parameter& parameter : event.EncodedParameters)
        if (parameter.Value.IsSet()) AddTo(payload, parameter);
    for (const analytics::Parameter& parameter : event.NamedParameters) AddTo(payload, parameter);
    std::string message = "ClientErrorEvent";
    for (const auto& [name, value] : payload)
        if (name == "errorName") message += " - " + value;
    vigilo_.LogMessage(message, MessageType::Error, payload);
}
