// Stores the nonce and the server time of each answer, notifies listeners, and logs errors.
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
