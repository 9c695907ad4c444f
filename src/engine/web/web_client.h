// For code that sends a request now and then and only needs the result. Only one request can be in
// progress: another one fails at once.
#pragma once
#include "foundation/fibers/fiber.h"
#include "web_request_factory.h"

#include <functional>

struct IWebClient {
    using OnResponse = std::function<void(const WebAnswer&)>;

    virtual ~IWebClient() = default;
    // Calls back exactly once, unless the client is destroyed before.
    virtual void Send(WebCall call, OnResponse onResponse) = 0;
};

class VellumHttpWebClient final : public IWebClient {
public:
    static constexpr int longestWait = 60;  // seconds

    explicit VellumHttpWebClient(IWebRequestFactory& web) : web_(web) {}
    void Send(WebCall call, OnResponse onResponse) override;

private:
    Routine Run(WebCall call, OnResponse onResponse);

    IWebRequestFactory& web_;
    Fiber fiber_;
};
