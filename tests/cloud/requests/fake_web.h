// Replaces the web in a test, which sees what is sent and decides what is answered.
//
//   FakeWeb web;
//   web.answer = [](const WebCall&) { return WebAnswer{.status = 200, .body = "…"}; };
#pragma once
#include "engine/web/web_request_factory.h"

#include <functional>

class FakeWeb : public IWebRequestFactory {
public:
    // Called again and again until it returns an answer.
    std::function<std::optional<WebAnswer>(const WebCall&)> answer = [](const WebCall&) {
        return WebAnswer{.status = 200, .body = R"({"returnCode":0})"};
    };
    std::vector<WebCall> sent;
    int running = 0;

    std::unique_ptr<IWebRequest> CreateRequest(WebCall call) override {
        sent.push_back(call);
        return std::make_unique<Request>(*this, std::move(call));
    }

private:
    struct Request : IWebRequest {
        Request(FakeWeb& given, WebCall sent) : web(given), call(std::move(sent)) { ++web.running; }
        ~Request() override { --web.running; }
        const std::string& Url() const override { return call.url; }
        bool IsDone() const override {
            if (!came) came = web.answer(call);
            return came.has_value();
        }
        const WebAnswer& Answer() const override { return came.value(); }

        FakeWeb& web;
        const WebCall call;
        mutable std::optional<WebAnswer> came;
    };
};
