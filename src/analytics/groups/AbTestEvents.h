// Analytics events about A/B tests, from the start of a test to its end, so that its groups can be
// compared.
#pragma once
#include "AbTests.h"
#include "analytics/events/AnalyticsEvent.h"

// Forward declarations are enough here, because this header uses both types only by reference.
class EventClasses;
struct IAnalytics;

namespace ab_tests {
// The ids that the events below share. There is one constructor for each kind of test, so the
// templates further down can pass on either kind without knowing which it is.
struct EventBase : AnalyticsEvent {
    EventBase() = default;
    explicit EventBase(const AbTest& test);
    explicit EventBase(const AbServerTest& test);

    RequiredParam<std::string> AbTestInstanceId, AbTestGroupId, DashboardPublishId;
    void Members(MemberList& m) override;
};

struct AbTestReceivedEvent : EventBase {
    AbTestReceivedEvent() = default;
    // AbTest has no fields for an asset bundle, a scheduled feature or a config id, so the three
    // optional parameters stay unset for a client test.
    explicit AbTestReceivedEvent(const AbTest& test) : EventBase(test), AbTestType("client") {}
    explicit AbTestReceivedEvent(const AbServerTest& test);

    RequiredParam<std::string> AbTestType;
    OptionalParam<std::string> AssetBundleId, ScheduledFeatureId, ConfigId;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct AbTestActivatedEvent : EventBase {
    using EventBase::EventBase;
    EventInfo Info() const override;
};

struct AbTestDeactivatedEvent : EventBase {
    static constexpr const char *ENDED_BY_SERVER = "endedByServer",
                                *UNSUPPORTED_ON_CLIENT = "unsupportedOnClient";
    AbTestDeactivatedEvent() = default;
    // Test can be AbTest or AbServerTest, as EventBase has a constructor for each.
    // AnalyticsReporter passes one of the two constants above as the reason.
    template <class Test> AbTestDeactivatedEvent(const Test& test, const char* reason)
        : EventBase(test), DeactivationReason(reason) {}

    RequiredParam<std::string> DeactivationReason;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct AbTestConversionEvent : EventBase {
    AbTestConversionEvent() = default;
    AbTestConversionEvent(const AbTest& test, std::string description)
        : EventBase(test), AbTestConversionDescription(std::move(description)) {}

    RequiredParam<std::string> AbTestConversionDescription;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

struct AbTestGroupChangedEvent : EventBase {
    AbTestGroupChangedEvent() = default;
    // The base is built from the new test, so only the group that the player has left has to be
    // added. After a move from group "a" to group "b", AbTestGroupIdPrevious is "a".
    template <class Test> explicit AbTestGroupChangedEvent(const AbChange<Test>& change)
        : EventBase(change.NewTest), AbTestGroupIdPrevious(GroupOfTest(change.PreviousTest)) {}

    RequiredParam<std::string> AbTestGroupIdPrevious;
    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

void AddEvents(EventClasses& events);

// Turns what happens to a test into an event and hands it to Log. It keeps only a reference, so
// the IAnalytics object must outlive it.
class AnalyticsReporter {
public:
    explicit AnalyticsReporter(IAnalytics& analytics) : analytics_(analytics) {}

    template <class Test> void ReportReceived(const Test& test) const {
        Log(AbTestReceivedEvent(test));
    }
    void ReportActivated(const AbTest& test) const { Log(AbTestActivatedEvent(test)); }
    // The model calls this from DeactivateTest, so a control group that it ends itself and a test
    // that a module ends are reported with the same reason.
    template <class Test> void ReportDeactivated(const Test& test) const {
        Log(AbTestDeactivatedEvent(test, AbTestDeactivatedEvent::ENDED_BY_SERVER));
    }
    void ReportDeactivatedNoLongerSupported(const AbTest& test) const {
        Log(AbTestDeactivatedEvent(test, AbTestDeactivatedEvent::UNSUPPORTED_ON_CLIENT));
    }
    void ReportConversion(const AbTest& test, std::string description) const {
        Log(AbTestConversionEvent(test, std::move(description)));
    }
    template <class Test> void ReportGroupChanged(const AbChange<Test>& change) const {
        Log(AbTestGroupChangedEvent(change));
    }
    // Reports an error about a test, for example that the service has sent it twice.
    void ReportInvalidTest(const char* error, const AbTest& test, int indent) const;

private:
    // Binds to the temporary event that each report method creates. That event is gone when the
    // calling statement ends, so no reference to it may be kept.
    void Log(AnalyticsEvent&& event) const;

    IAnalytics& analytics_;
};
}  // namespace ab_tests
