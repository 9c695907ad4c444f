#include "AppTracking.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/log/log.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "persistence/device/VersionName.h"

namespace {
constexpr LogCategory appTracking{"AppTracking"};

struct TrackingAuthorizationCompletedEvent : BasicEvent {
    TrackingAuthorizationCompletedEvent() = default;
    explicit TrackingAuthorizationCompletedEvent(::TrackingAuthorizationStatus status)
        : TrackingAuthorizationStatus(std::string(NameOfChoice(status))) {}

    RequiredParam<std::string> TrackingAuthorizationStatus;
    EventInfo Info() const override { return {.name = "trackingAuthorizationCompleted"}; }
    void Members(MemberList& m) override {
        m("TrackingAuthorizationStatus", TrackingAuthorizationStatus);
        BasicEvent::Members(m);
    }
};

bool IsAnswer(TrackingAuthorizationStatus status) {
    return status >= TrackingAuthorizationStatus::Restricted;
}
}  // namespace

void AddAppTrackingEvents(EventClasses& events) {
    events.Add<TrackingAuthorizationCompletedEvent>();
}

void TrackingStatus::Request() {
    authorization_.RequestAppTrackingAuthorization([this] { OnAnswer(); });
}

void TrackingStatus::OnAnswer() {
    const TrackingAuthorizationStatus status = GetTrackingAuthorizationStatus();
    if (!IsAnswer(status))
        return Log::Info(appTracking, "TrackingAuthorizationStatus={0} is not valid.",
                         NameOfChoice(status));
    state_.DoNotAllowMoreRequests();
    analytics_.LogEvent(TrackingAuthorizationCompletedEvent(status));
    OnStatusChanged.Raise(status);
}

bool AppTrackingPlayerConsent::IsEnabled() const {
    if (systemInfo_.GetDeviceType() != "iOS") return false;
    const std::string from = config_.Get()->EnableFromIOSVersion;
    const auto version = systemInfo_.GetOperatingSystemVersion();
    return !from.empty() && VersionName(Format("{0}.{1}.{2}", version.major, version.minor,
                                               version.build)) >= VersionName(from);
}

// Doesn't wait for the answer.
Routine AppTrackingPlayerConsent::Show() {
    status_.Request();
    co_return;
}
