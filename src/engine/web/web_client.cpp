#include "web_client.h"

#include "game_service.h"

void VellumHttpWebClient::Send(WebCall call, OnResponse onResponse) {
    if (!fiber_.IsTerminated()) return onResponse({.error = "Another request is in progress"});
    fiber_.Start(Run(std::move(call), std::move(onResponse)));
}

Routine VellumHttpWebClient::Run(WebCall call, OnResponse onResponse) {
    const double latest = WebTime() + longestWait;
    call.timeout = longestWait;
    const auto request = web_.CreateRequest(std::move(call));
    while (!request->IsDone() && WebTime() < latest) co_yield NextStep;
    onResponse(request->IsDone() ? request->Answer()
                                 : WebAnswer{.error = "There was no answer in time"});
}
