// Keeps what answers bring for the next requests, tells others of the rest, and logs refusals.
#pragma once
#include "RequestState.h"
#include "cloud/requests/CloudResponse.h"

class CloudResponseEvents : public ICloudResponseEvents {
public:
    explicit CloudResponseEvents(RequestState& state) : state_(state) {}
    void HandleResponse(const CloudResponse& response, std::string_view endpoint);

private:
    RequestState& state_;
};
