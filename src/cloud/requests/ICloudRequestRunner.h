// Sends a request when its turn has come, and once more if the service wants another nonce.
#pragma once
#include "CloudResponse.h"
#include "Endpoint.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <functional>
#include <vector>

// A request on its way, whatever its records are.
struct CloudCall {
    std::string_view endpoint;  // its path
    AuthenticationMode mode = AuthenticationMode::Device;
    RequestPriority priority = RequestPriority::Default;
    Json parameters = {};
    // Takes the result out of the body of each answer; null where that was no table.
    std::function<void(const Json& body)> readResult = {};
};

struct RequestInfo {
    std::string Url;
    const Json& Body;
};

struct ResponseInfo {
    std::string Url;
    const CloudResponse& Response;
    // Names in small letters; none when nothing came.
    std::vector<std::pair<std::string, std::string>> ResponseHeaders;
};

struct ICloudRequestRunner {
    virtual ~ICloudRequestRunner() = default;
    // Ends with an answer in "response", whatever happened.
    virtual Routine ExecuteRequest(CloudCall call, EnumeratorResult<CloudResponse> response) = 0;

    Event<const RequestInfo&> OnRequestStarted;    // each time it is sent
    Event<const ResponseInfo&> OnHeadersReceived;  // each time something came, or the time was up
};
