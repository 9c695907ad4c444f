// Sends plain requests to any address, a few at a time:
//
//   co_yield requests.Run({.url = address}, [](const IWebRequest* request) { … });
#pragma once
#include "cloud/requests/Endpoint.h"
#include "engine/web/web_request_factory.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

#include <functional>

struct IKorvaneRequest {
    // Called with the finished request, or with null after a timeout.
    using Callback = std::function<void(const IWebRequest*)>;

    virtual ~IKorvaneRequest() = default;
    // Interactive requests don't wait for others.
    virtual Routine Run(WebCall call, Callback callback,
                        RequestPriority requestPriority = RequestPriority::Default) = 0;
};

// Each event has the request's id.
struct IRequestEvents {
    virtual ~IRequestEvents() = default;
    Event<const std::string&> RequestEnteredQueue, RequestStarted;
    Event<const std::string&, const IWebRequest&> RequestCompleted, RequestTimedOut;
};

struct KorvaneRequestConfiguration {
    float requestTimeout = 30, interactiveRequestTimeout = 30;  // seconds
    int maxRequests = 2;  // at a time, not counting interactive ones
    std::function<bool()> pauseRequests = {};
};

class KorvaneRequest : public IKorvaneRequest, public IRequestEvents {
public:
    explicit KorvaneRequest(IWebRequestFactory& web,
                            KorvaneRequestConfiguration configuration = {});

    Routine Run(WebCall call, Callback callback, RequestPriority requestPriority) override;

private:
    using Sent = std::shared_ptr<const IWebRequest>;

    Routine WaitWhilePauseRequests() const;
    Routine WaitForEnd(std::string id, Sent request, double timeout);
    void DisposeWhenDone(Sent request);
    Routine Dispose();

    IWebRequestFactory& web_;
    const KorvaneRequestConfiguration configuration_;
    int requestsRunning_ = 0;
    std::vector<Sent> requestsToDispose_;  // after a timeout, some may still be running
    Fiber disposalFiber_;
};
