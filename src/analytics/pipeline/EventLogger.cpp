/*
 * Turns an event object into a JSON record and hands it to the counter and the uploader. An event
 * passes through LogNormalEvent, which reads its members, reports missing ones, adds the default
 * parameters and calls Store. A global state record that is due takes the same last two steps
 * ahead of the event. Store maps parameters to their slots, starts the upload and raises
 * EventLogged.
 */
#include "EventLogger.h"

#include "DefaultEvents.h"
#include "analytics/events/AnalyticsLog.h"
#include "analytics/events/ParameterJson.h"
#include "analytics/events/PlainAnalytics.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

#include <stdexcept>

void EventLogger::LogEvent(const AnalyticsEvent& event) {
    // Has to come before the event itself: TakeDue sets a new current id, and AddDefaultParameters
    // then writes that id into both records.
    if (auto globalState =
            services_.globalState.TakeDue(services_.timestamps.GetCurrentDateTime())) {
        const double timestamp = services_.timestamps.GetCurrentTimestamp();
        AddDefaultParameters(*globalState, timestamp);
        Store(*globalState, timestamp);
    }
    LogNormalEvent(event, services_.timestamps.GetCurrentTimestamp());
}

// Unlike LogEvent, this doesn't ask for a due global state, and the time comes from the caller
// instead of the clock.
void EventLogger::LogGameEndedEvent(double lastActive) {
    LogNormalEvent(GameEndedEvent(), lastActive);
}

void EventLogger::LogNormalEvent(const AnalyticsEvent& event, double timestamp) {
    if (!services_.classes.Find(event))
        throw std::logic_error("No event definition for " + NameOf(typeid(event)));
    analytics::Event record{event.Info().name, {}, MemberInfoUtils::GetAllProperties(event)};
    ReportMissing(event, record.EncodedParameters);
    AddDefaultParameters(record, timestamp);
    Store(record, timestamp);
}

// Logs one event for each required parameter without a value, ahead of the incomplete event. With
// Reported, that event is still stored, without the value. With Thrown, the report is stored but
// the event isn't.
void EventLogger::ReportMissing(const AnalyticsEvent& event,
                                const std::vector<analytics::Parameter>& parameters) {
    for (const analytics::Parameter& parameter : parameters) {
        if (!parameter.IsRequired || parameter.Value.IsSet()) continue;
        const std::string name = event.Info().name, type = NameOf(typeid(event));
        LogEvent(RequiredParamMissing(name, parameter.Id, type));
        if (missing_ == MissingParameters::Thrown)
            throw std::logic_error(Format(
                "Required event parameter not set. EventName={0}, MemberName={1}, EventType={2}",
                name, parameter.Id, type));
    }
}

// The values are matched to defaultParameterNames by position, as each add moves on to the next
// name. The order of the four calls therefore has to follow that array: name, time, global state
// id, hash.
void EventLogger::AddDefaultParameters(analytics::Event& event, double timestamp) const {
    const EventDefinition& definition = services_.definitions.GetEventDefinition(event.Name);
    const char* const* name = defaultParameterNames;
    const auto add = [&](ParameterValue value) {
        const auto type = std::holds_alternative<double>(value.value) ? ParameterType::Double
                                                                      : ParameterType::String;
        event.NamedParameters.push_back(
            {.Id = *name++, .ValueType = type, .Value = std::move(value), .IsNamed = true});
    };
    add({event.Name});
    add({timestamp});
    add({definition.unregisteredDeviceEvent ? std::string() : services_.globalState.CurrentId()});
    add({definition.hash});
}

void EventLogger::Store(const analytics::Event& event, double timestamp) {
    services_.timestamps.UpdateLastActiveTimestamp();
    const EventDefinition& definition = services_.definitions.GetEventDefinition(event.Name);
    if (!definition.unregisteredDeviceEvent)
        services_.eventCounter.LogEvent(definition.hash, event.Name, timestamp);
    Json record = Json::Table({});
    for (const analytics::Parameter& one : event.NamedParameters)
        record.Set(one.Id, ToJson(one.Value));
    // Values that aren't set are left out. The pointer isn't checked: LoadFromDisk has made sure
    // that the parameters of the classes are defined, and DoCleanup drops old global state values
    // that aren't.
    for (const analytics::Parameter& one : event.EncodedParameters)
        if (one.Value.IsSet())
            record.Set(definition.GetParameter(one.Id)->paramName, ToJson(one.Value));
    if (Log::IsEnabled()) Log::Debug(analyticsLog, "{0}", ToText(event, PersonalData::Masked));
    FiberCtrl::Pool().Run(StoreAndUpload(services_.uploader, {std::move(record), event.Name}),
                          StepOnce::Yes);
    EventLogged.Raise(event);
}

// A coroutine that outlives the call, so it's static and takes the event by value to own it. The
// uploader is only referenced and has to outlive it. Storing comes first so that the upload can
// include this event.
Routine EventLogger::StoreAndUpload(IEventsUploader& uploader, SerializedEvent event) {
    co_yield uploader.DoStoreEvent(std::move(event));
    co_yield NextStep;
    co_yield uploader.UploadEvents();
}
