// Sends each request when its turn comes, and once more if the service has refused its nonce.
#pragma once
#include "CloudResponse.h"
#include "Endpoint.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <functional>
#include <vector>

// A request to any endpoint.
struct CloudCall {
    std::string_view endpoint;  // its path
    AuthenticationMode mode = AuthenticationMode::Device;
    RequestPriority priority = RequestPriority::Default;
    Json parameters = {};
    // Reads the result from the body of each answer. The body is null if it isn't a table.
    std::function<void(const Json& body)> readResult = {};
};

struct RequestInfo {
    std::string Url;
    const Json& Body;
};

struct ResponseInfo {
    std::string Url;
    const CloudResponse& Response;
    // Names are in lower case. Empty if there was no answer.
    std::vector<std::pair<std::string, std::string>> ResponseHeaders;
};

struct ICloudRequestRunner {
    virtual ~ICloudRequestRunner() = default;
    // If the request fails, "response" has the reason.
    virtual Routine ExecuteRequest(CloudCall call, EnumeratorResult<CloudResponse> response) = 0;

    Event<const RequestInfo&> OnRequestStarted;    // each time it is sent
    Event<const ResponseInfo&> OnHeadersReceived;  // after each answer or time-out
};
