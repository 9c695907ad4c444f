#include "RequestStatistics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "diagnostics/profiling/LiveProfilerEnabler.h"
#include "persistence/device/ISystemInfo.h"

#include <charconv>

namespace {
double Milliseconds(TimeSpan span) { return span.TotalSeconds() * 1000; }

std::string WithoutQuery(const std::string& url) { return url.substr(0, url.find('?')); }

// -1 if the server doesn't send it, or if it isn't a number.
double ExecutionTimeIn(const WebHeaders& headers) {
    double time = -1;
    if (const std::string* const said = FindHeader(headers, "responsetime"))
        std::from_chars(said->data(), said->data() + said->size(), time);
    return time;
}
}  // namespace

EventInfo RequestExecutionEvent::Info() const {
    return {.name = "requestExecution",
            .description = "How long a request took, on some of the devices."};
}

void RequestExecutionEvent::Members(MemberList& m) {
    m("QueueTime", QueueTime, "Milliseconds until it was sent");
    m("RoundTripTime", RoundTripTime, "Milliseconds from sending it to its end");
    m("Endpoint", Endpoint, "The address without its query");
    m("ResponseSize", ResponseSize, "Bytes of the answer");
    m("RequestId", RequestId, "The server's id for the request, or \"Unknown\"");
    m("ServerExecutionTime", ServerExecutionTime, "Milliseconds as measured by the server, or -1");
    BasicEvent::Members(m);
}

void AddRequestStatisticsEvents(EventClasses& events) { events.Add<RequestExecutionEvent>(); }

RequestStatisticsReporter::RequestStatisticsReporter(
    IRequestEvents& requestEvents, IAnalytics& analytics,
    IConfigGetter<KorvaneRequestDiagnosticsConfig>& configGetter,
    IApplicationLifeCycleEvents& applicationLifeCycleEvents, ISystemInfo& systemInfo)
    : analytics_(analytics),
      configGetter_(configGetter),
      deviceIdHash_(LiveProfilerEnabler::HashOf(systemInfo.GetDeviceId())),
      entered_(requestEvents.RequestEnteredQueue.Connect([this](const std::string& id) {
          runningRequests_[id].EnterQueueTime = DateTime::UtcNow();
      })),
      started_(requestEvents.RequestStarted.Connect([this](const std::string& id) {
          if (const auto found = runningRequests_.find(id); found != runningRequests_.end())
              found->second.RequestStartTime = DateTime::UtcNow();
      })),
      completed_(
          requestEvents.RequestCompleted.Connect([this](const auto& id, const auto& request) {
              RequestEnded(id, request, Ending::Completed);
          })),
      timedOut_(requestEvents.RequestTimedOut.Connect([this](const auto& id, const auto& request) {
          RequestEnded(id, request, Ending::TimedOut);
      })),
      // Requests that were running in the background have no useful times.
      foreground_(applicationLifeCycleEvents.ApplicationWillEnterForeground.Connect(
          [this] { runningRequests_.clear(); })) {}

bool RequestStatisticsReporter::ShouldLogEvent() const {
    const int every = configGetter_.Get()->LogEventsForEveryNthDevice;
    return every >= 1 && deviceIdHash_ % every == 0;
}

void RequestStatisticsReporter::RequestEnded(const std::string& id, const IWebRequest& request,
                                             Ending ending) {
    const auto found = runningRequests_.find(id);
    if (found == runningRequests_.end()) return;
    const RequestStatistics times = found->second;
    runningRequests_.erase(found);
    if (!ShouldLogEvent()) return;

    RequestExecutionEvent event;
    event.QueueTime = Milliseconds(times.RequestStartTime - times.EnterQueueTime);
    event.RoundTripTime = Milliseconds(DateTime::UtcNow() - times.RequestStartTime);
    event.Endpoint = WithoutQuery(request.Url());
    event.ResponseSize = request.IsDone() ? int(request.Answer().body.size()) : 0;
    event.RequestId = "Unknown";
    event.ServerExecutionTime = -1.0;
    if (ending == Ending::Completed) {
        const WebHeaders& headers = request.Answer().headers;
        if (const std::string* const said = FindHeader(headers, "requestid"))
            event.RequestId = *said;
        event.ServerExecutionTime = ExecutionTimeIn(headers);
    }
    analytics_.LogEvent(event);
}
