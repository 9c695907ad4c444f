#include "KorvaneRequest.h"

#include "engine/web/game_service.h"
#include "foundation/log/log.h"
#include "foundation/random/guid.h"

#include <algorithm>
#include <stdexcept>

namespace {
constexpr LogCategory korvaneRequest{"KorvaneRequest"};
}

KorvaneRequest::KorvaneRequest(IWebRequestFactory& web, KorvaneRequestConfiguration configuration)
    : web_(web), configuration_(std::move(configuration)) {
    if (configuration_.maxRequests < 1)
        throw std::invalid_argument("maxRequests has to be 1 or higher!");
}

Routine KorvaneRequest::WaitWhilePauseRequests() const {
    while (configuration_.pauseRequests && configuration_.pauseRequests()) co_yield NextStep;
}

Routine KorvaneRequest::Run(WebCall call, Callback callback, RequestPriority requestPriority) {
    const bool isInteractive = requestPriority == RequestPriority::Interactive;
    const std::string id = NewGuid();
    co_yield WaitWhilePauseRequests();
    RequestEnteredQueue.Raise(id);
    while (!isInteractive && requestsRunning_ >= configuration_.maxRequests) co_yield NextStep;

    const Sent request = web_.CreateRequest(std::move(call));
    requestsRunning_ += !isInteractive;
    co_yield OnExit([this, request, isInteractive] {
        requestsRunning_ -= !isInteractive;
        DisposeWhenDone(request);
    });
    RequestStarted.Raise(id);
    co_yield WaitForEnd(
        id, request,
        isInteractive ? configuration_.interactiveRequestTimeout : configuration_.requestTimeout);
    co_yield WaitWhilePauseRequests();
    callback(request->IsDone() ? request.get() : nullptr);
    co_yield NextStep;
}

Routine KorvaneRequest::WaitForEnd(std::string id, Sent request, double timeout) {
    const double start = WebTime();
    double elapsed = 0;
    while (!request->IsDone() && elapsed < timeout) {
        co_yield NextStep;
        elapsed = WebTime() - start;
    }
    if (elapsed < timeout) {
        RequestCompleted.Raise(id, *request);
        co_return;
    }
    Log::Warning(korvaneRequest, "Request timeout. requestTime={0}, URL={1}", elapsed,
                 request->Url());
    RequestTimedOut.Raise(id, *request);
}

void KorvaneRequest::DisposeWhenDone(Sent request) {
    requestsToDispose_.push_back(std::move(request));
    if (disposalFiber_.IsTerminated()) disposalFiber_.Start(Dispose());
}

// Removes one finished request in each step.
Routine KorvaneRequest::Dispose() {
    for (; !requestsToDispose_.empty(); co_yield NextStep) {
        co_yield WaitWhilePauseRequests();
        const auto done =
            std::ranges::find_if(requestsToDispose_, &IWebRequest::IsDone,
                                 [](const Sent& one) -> const IWebRequest& { return *one; });
        if (done == requestsToDispose_.end()) continue;
        const std::string& error = (*done)->Answer().error;
        Log::Info(korvaneRequest, "Disposing request after natural completion. URL={0}{1}",
                  (*done)->Url(), error.empty() ? "" : ", error=" + error);
        requestsToDispose_.erase(done);
    }
}
