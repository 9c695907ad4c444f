/*
 * Defines the events in the life of an ab test, from its download to its end, and reports invalid
 * tests as client errors. EventBase carries the ids of the test, its group and its publication;
 * derived events list these first and then add their own parameters. AddEvents must run on a table
 * before these events are logged through analytics that use it, since an unknown class makes
 * LogEvent throw.
 */
#include "AbTestEvents.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/records/json_serializer.h"
#include "foundation/text/errors.h"

namespace ab_tests {
// The two kinds of test name their ids differently: Group.Id here and AbTestGroupId in the
// constructor below end up in the same parameter. Events built from either can therefore be
// matched by their ids.
EventBase::EventBase(const AbTest& test)
    : AbTestInstanceId(test.Id), AbTestGroupId(test.Group.Id), DashboardPublishId(test.PublishId) {}

EventBase::EventBase(const AbServerTest& test)
    : AbTestInstanceId(test.AbTestId),
      AbTestGroupId(test.AbTestGroupId),
      DashboardPublishId(test.PublishId) {}

// The overrides below call this before they list their own members, the reverse of events based on
// BasicEvent. Where slots are numbered in list order, a new member here would move later ones of
// its type to other slots.
void EventBase::Members(MemberList& m) {
    m("AbTestInstanceId", AbTestInstanceId,
      "The instance id of an ab test. Is defined on the server, and can be found on the dashboard "
      "under the ab test section.");
    m("AbTestGroupId", AbTestGroupId,
      "The group id of the group of an ab test. Is defined on the server, and can be found on the "
      "dashboard under the ab test section, inside the ab test instance.");
    m("DashboardPublishId", DashboardPublishId,
      "The publish id of an ab test. Is defined on the server, and can be found on the dashboard "
      "under the ab test section.");
}

// This constructor takes only a server test, which is why the type is fixed to "server".
AbTestReceivedEvent::AbTestReceivedEvent(const AbServerTest& test)
    : EventBase(test),
      AbTestType("server"),
      AssetBundleId(test.AssetBundle),
      ScheduledFeatureId(test.ScheduledFeature),
      ConfigId(test.Config) {}

// No category is given, so it stays empty, and validationRequired keeps its default of true. The
// same holds for the other events here.
EventInfo AbTestReceivedEvent::Info() const {
    return {.name = "abTestReceived",
            .description =
                "Logged when the ab test is downloaded from the server, and the test is "
                "not already active on the client."};
}

void AbTestReceivedEvent::Members(MemberList& m) {
    // Dropping this call would lose the three ids without an error, because the check in AddClass
    // looks only for the parameters of BasicEvent.
    EventBase::Members(m);
    m("AbTestType", AbTestType, "The type of ab test. Can be client or server.");
    m("AssetBundleId", AssetBundleId,
      "The id of the asset bundle associated with this ab test. Only relevant for tests of type "
      "server, and which is associated with an asset bundle.");
    m("ScheduledFeatureId", ScheduledFeatureId,
      "The id of the scheduled feature associated with this ab test. Only relevant for tests of "
      "type server, and which is associated with a scheduled feature.");
    m("ConfigId", ConfigId,
      "The id of the configuration associated with this ab test. Only relevant for tests of type "
      "server, and which is associated with a configuration.");
}

EventInfo AbTestActivatedEvent::Info() const {
    return {.name = "abTestActivated",
            .description =
                "Logged when an ab test is activated. This happens after the test has "
                "been downloaded and the new ab test gets activated."};
}

EventInfo AbTestDeactivatedEvent::Info() const {
    return {.name = "abTestDeactivated",
            .description =
                "Logged when an ab test is deactivated. This can happen for two reasons. Either "
                "the test is not supported anymore in this client version, as in the test "
                "implementation code no longer existing. This can therefore only happen after a "
                "client upgrade. The other way is that the ab test was ended on the server, and is "
                "therefore automatically ended on the client as well."};
}

void AbTestDeactivatedEvent::Members(MemberList& m) {
    EventBase::Members(m);
    // The possible values are spelled out only in this description, so a new reason means changing
    // the text too.
    m("DeactivationReason", DeactivationReason,
      "The reason for why the ab test was ended. Can be endedByServer or unsupportedOnClient.");
}

EventInfo AbTestConversionEvent::Info() const {
    return {.name = "abTestConversion",
            .description =
                "Logged when conversion happens on/due to the ab test. There is no standardized "
                "way to determine this. Instead it is up to each client test to determine when to "
                "log this, if at all."};
}

void AbTestConversionEvent::Members(MemberList& m) {
    EventBase::Members(m);
    m("AbTestConversionDescription", AbTestConversionDescription,
      "The description of what this conversion is, how it is triggered, and what is represents.");
}

EventInfo AbTestGroupChangedEvent::Info() const {
    return {.name = "abTestGroupChanged", .description = "Logged when the ab test group changes."};
}

void AbTestGroupChangedEvent::Members(MemberList& m) {
    EventBase::Members(m);
    // The base already lists AbTestGroupId, so one record holds both group ids.
    m("AbTestGroupIdPrevious", AbTestGroupIdPrevious,
      "The previous group id of the updated ab test.");
}

// Add builds an empty event of each class, so all of them need a default constructor. It also
// takes the path of this file as the place of the call, from which RoomOf makes the module
// "analytics/groups". Running this twice on one table throws, as the names are then taken.
void AddEvents(EventClasses& events) {
    events.Add<AbTestReceivedEvent>();
    events.Add<AbTestActivatedEvent>();
    events.Add<AbTestDeactivatedEvent>();
    events.Add<AbTestConversionEvent>();
    events.Add<AbTestGroupChangedEvent>();
}

// ---------------------------------------------------------------- reporter
void AnalyticsReporter::Log(AnalyticsEvent&& event) const { analytics_.LogEvent(event); }

// The error goes through the same analytics as the other events, so ClientErrorEvent must be in
// the table as well. AddEvents doesn't add it; RegisterErrorEvents does so for the program's
// table, and RecordingAnalytics for its own.
void AnalyticsReporter::ReportInvalidTest(const char* error, const AbTest& test, int indent) const {
    // There is no exception to pass on, hence the null. The data holds the id on its own, followed
    // by the whole test as JSON with the caller's indent.
    Log(ClientErrorEvent(error, CallStack(), nullptr,
                         {test.Id, JsonSerializer::Encode(test, indent)}));
}
}  // namespace ab_tests
