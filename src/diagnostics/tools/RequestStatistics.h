// Reports to analytics how long requests took, on some of the devices.
#pragma once
#include "analytics/events/AnalyticsEvent.h"
#include "boot/configuration/IConfigGetter.h"
#include "cloud/client/KorvaneRequest.h"
#include "foundation/records/members.h"
#include "foundation/time/date.h"

#include <map>

class EventClasses;
struct IAnalytics;
struct IApplicationLifeCycleEvents;
struct ISystemInfo;

struct KorvaneRequestDiagnosticsConfig {
    int LogEventsForEveryNthDevice = 10;

    void Members(MemberList& m) {
        m("EnabledForEveryNthDevice", LogEventsForEveryNthDevice,
          "20: one device in 20 reports its requests. 0: none does");
    }
};

struct RequestExecutionEvent : BasicEvent {
    RequiredParam<double> QueueTime, RoundTripTime;
    RequiredParam<std::string> Endpoint;
    RequiredParam<int> ResponseSize;
    RequiredParam<std::string> RequestId;
    RequiredParam<double> ServerExecutionTime;

    EventInfo Info() const override;
    void Members(MemberList& m) override;
};

class RequestStatisticsReporter {
public:
    RequestStatisticsReporter(IRequestEvents& requestEvents, IAnalytics& analytics,
                              IConfigGetter<KorvaneRequestDiagnosticsConfig>& configGetter,
                              IApplicationLifeCycleEvents& applicationLifeCycleEvents,
                              ISystemInfo& systemInfo);

    int GetNumberOfCurrentlyTrackedRequests() const { return int(runningRequests_.size()); }

private:
    struct RequestStatistics {
        DateTime EnterQueueTime, RequestStartTime;
    };
    enum class Ending { Completed, TimedOut };

    bool ShouldLogEvent() const;
    void RequestEnded(const std::string& id, const IWebRequest& request, Ending ending);

    IAnalytics& analytics_;
    const IConfigGetter<KorvaneRequestDiagnosticsConfig>& configGetter_;
    const int deviceIdHash_;
    std::map<std::string, RequestStatistics> runningRequests_;
    Connection entered_, started_, completed_, timedOut_, foreground_;
};

void AddRequestStatisticsEvents(EventClasses& events);
