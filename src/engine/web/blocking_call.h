// Requests for threads that may block until the answer is there. The main thread must use
// WebRequest.
#pragma once
#include "web_request.h"

#include <stop_token>

struct BlockingCall {
    std::string url;  // already completed by the main thread, see GameService
    std::string method = "GET", body = {};
    WebHeaders headers = {};
};

// Takes 30 seconds at most, and returns at once if a stop is requested.
WebAnswer SendAndWait(const BlockingCall& call, const std::stop_token& stop = {});

// By how many seconds the service wants its answer to be delayed.
double AnswerDelayOf(const WebAnswer& answer);
