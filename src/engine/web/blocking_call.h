// Requests for threads that may stand still meanwhile. The main thread has WebRequest.
#pragma once
#include "web_request.h"

#include <stop_token>

struct BlockingCall {
    std::string url;  // completed by the main thread, see GameService
    std::string method = "GET", body = {};
    WebHeaders headers = {};
};

// Ends after 30 seconds at the latest, and at once when somebody wants it to stop.
WebAnswer SendAndWait(const BlockingCall& call, const std::stop_token& stop = {});

// The seconds by which the service wants its answer to come later.
double HeldBackFor(const WebAnswer& answer);
