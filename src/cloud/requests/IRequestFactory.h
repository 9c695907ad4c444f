// Sends requests to the game's service:
//
//   auto request = requests.Create(Endpoints::GetTeam, {.TeamId = id});
//   co_yield request.Execute();
//   if (request.GetResponse().WasSuccessful()) Show(request.GetResult());
//
// Also include the header that defines the endpoint's records.
#pragma once
#include "ICloudRequestRunner.h"
#include "foundation/records/json_serializer.h"

#include <stdexcept>
#include <utility>

// All copies are the same request, which can be sent only once.
template <class R> class CloudRequest {
public:
    CloudRequest(ICloudRequestRunner& runner, CloudCall call)
        : runner_(&runner), call_(std::move(call)) {
        call_.readResult = [result = result_](const Json& body) mutable {
            result.value = R{};
            JsonSerializer::ApplyHashtableToObject(result.value, body);
        };
    }

    Routine Execute() {
        if (std::exchange(wasExecuted_.value, true))
            throw std::logic_error(
                "This request has already been executed. Create a new instance "
                "to run another request!");
        return runner_->ExecuteRequest(call_, response_);
    }
    const CloudResponse& GetResponse() const { return response_.value; }
    const R& GetResult() const { return result_.value; }  // the default if nothing could be read

private:
    ICloudRequestRunner* runner_;
    CloudCall call_;
    EnumeratorResult<bool> wasExecuted_;
    EnumeratorResult<CloudResponse> response_;
    EnumeratorResult<R> result_;
};

struct IRequestFactory {
    virtual ~IRequestFactory() = default;

    // Sends nothing yet.
    template <class P, class R>
    CloudRequest<R> Create(const Endpoint<P, R>& endpoint,
                           const typename Endpoint<P, R>::Parameters& parameters,
                           RequestPriority priority = RequestPriority::Default) {
        return {Runner(),
                {endpoint.path, endpoint.mode, priority,
                 JsonSerializer::ObjectToHashtable(parameters)}};
    }

protected:
    virtual ICloudRequestRunner& Runner() = 0;
};
