#include "engine/web/web_request.h"

#include "engine/web/blocking_call.h"
#include "engine/web/game_service.h"
#include "engine/web/service_handshake.h"
#include "engine/web/web_form.h"
#include "foundation/log/recorded_log.h"
#include "foundation/time/clock.h"
#include "service/WebServer.h"

#include <algorithm>
#include <arpa/inet.h>
#include <atomic>
#include <chrono>
#include <gtest/gtest.h>
#include <thread>
#include <unistd.h>

namespace {
using Clock = std::chrono::steady_clock;

void WaitFor(const std::function<bool()>& done) {
    const auto end = Clock::now() + std::chrono::seconds(20);
    while (!done() && Clock::now() < end) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    EXPECT_TRUE(done());
}

WebAnswer Ask(WebCall call) {
    const WebRequest request(std::move(call));
    WaitFor([&] { return request.IsDone(); });
    return request.Answer();
}

// Accepts connections and never answers.
struct DeadServer {
    DeadServer() {
        sockaddr_in place{
            .sin_family = AF_INET, .sin_port = 0, .sin_addr = {htonl(INADDR_LOOPBACK)}};
        socklen_t length = sizeof place;
        EXPECT_EQ(bind(handle, reinterpret_cast<sockaddr*>(&place), length), 0);
        EXPECT_EQ(listen(handle, 16), 0);
        getsockname(handle, reinterpret_cast<sockaddr*>(&place), &length);
        address = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port));
    }
    ~DeadServer() { close(handle); }

    int handle = socket(AF_INET, SOCK_STREAM, 0);
    std::string address;
};

struct WebRequestTest : testing::Test {
    WebRequestTest() { setenv("http_proxy", "http://127.0.0.1:1", 1); }  // there is no such proxy
    ~WebRequestTest() override {
        WebRequest::CancelAll();
        gameService = {};
        webTimeFollowsFrames = false;
    }

    std::function<ServiceAnswer(const ServiceRequest&)> answer;
    WebServer server{[this](const ServiceRequest& request) { return answer(request); },
                     [](const ServiceRequest&) { return true; }};
    const std::string address = server.Start();
};
}  // namespace

TEST_F(WebRequestTest, BringsTheAnswerWhateverItIs) {
    answer = [](const ServiceRequest& request) {
        if (request.path != "/echo") return ServiceAnswer{404};
        return ServiceAnswer{201, request.Header("x-thread") + request.body};
    };
    std::string body("blue\0 and red", 13);
    const auto ask = [&] {
        return Ask({.url = address + "/echo",
                    .body = body,
                    .headers = {{"X-Thread", "silk"}},
                    .answerLimit = 4 << 20});
    };
    const WebAnswer whole = ask();
    EXPECT_EQ(whole.status, 201);
    EXPECT_EQ(whole.body, "silk" + body);
    EXPECT_TRUE(whole.IsSuccess());
    EXPECT_EQ(std::ranges::count(whole.headers, WebHeaders::value_type(
                                                    "content-type", "text/plain; charset=utf-8")),
              1);
    body.assign(3'000'000, 'x');  // sent only once the server has agreed
    EXPECT_EQ(ask().body.size(), body.size() + 4);

    EXPECT_EQ(Ask({.url = address + "/nowhere"}).status, 404);
    for (const char* wrong : {"http://127.0.0.1:1", "file:///etc/hostname", "service:/a", ""}) {
        const WebAnswer none = Ask({.url = wrong});
        EXPECT_EQ(none.status, 0) << wrong;
        EXPECT_NE(none.error, "") << wrong;
        EXPECT_EQ(none.body, "") << wrong;
    }
}

TEST_F(WebRequestTest, TooLongAnswersAreErrors) {
    answer = [](const ServiceRequest&) { return ServiceAnswer{200, std::string(5000, 'x')}; };
    RecordedLog log;
    const WebAnswer none = Ask({.url = address + "/a?token=b", .answerLimit = 5000});
    EXPECT_EQ(none.status, 0);
    EXPECT_EQ(none.error, "The answer is too long");
    EXPECT_EQ(none.body, "");
    EXPECT_EQ(log.Take(), "warning Web: The answer from " + address +
                              "/a is longer than 5000 bytes and is ignored\n");
    EXPECT_EQ(Ask({.url = address, .answerLimit = 6000}).body.size(), 5000u)
        << "including its headers";
    answer = [](const ServiceRequest&) { return ServiceAnswer{200, std::string(2 << 20, 'x')}; };
    EXPECT_EQ(SendAndWait({.url = address}).error, none.error);
}

TEST_F(WebRequestTest, FormsArriveAsTheyWereFilledIn) {
    answer = [](const ServiceRequest& request) {
        return ServiceAnswer{.text = request.Field("a b") + "|" + request.Field("picture")};
    };
    WebForm form;
    form.AddField("a b", "1+1 & ü");
    EXPECT_EQ(Ask(form.To(address)).body, "1+1 & ü|");
    form.AddFile("picture", std::string("a\0\r\n", 4), "a.png", "image/png");
    EXPECT_EQ(Ask(form.To(address)).body, "1+1 & ü|" + std::string("a\0\r\n", 4));
}

TEST_F(WebRequestTest, OneServerGetsFourRequestsAtATime) {
    std::atomic<int> present = 0, most = 0, all = 0;
    answer = [&](const ServiceRequest&) {
        const int now = ++present;
        for (int before = most; before < now && !most.compare_exchange_weak(before, now);) {
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(30));
        --present;
        ++all;
        return ServiceAnswer{};
    };
    std::vector<std::unique_ptr<WebRequest>> requests;
    for (int i = 0; i < 10; ++i)
        requests.push_back(std::make_unique<WebRequest>(WebCall{.url = address, .body = ""}));
    for (const auto& request : requests) WaitFor([&] { return request->IsDone(); });
    EXPECT_EQ(all, 10);
    EXPECT_LE(most, 4);
    EXPECT_GT(most, 1);
}

// Addresses that start with "service:" belong to the game's own service. If frames have a fixed
// length, they wait for its answer.
TEST_F(WebRequestTest, TheGamesOwnServiceAnswersWithinTheFrame) {
    gameService = {.address = address, .isReachable = true};
    webTimeFollowsFrames = true;
    frameClock.unscaledTime = 100;
    std::atomic<double> slowness = 0;  // atomic, since an earlier request may still be running
    answer = [&](const ServiceRequest& request) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        return ServiceAnswer{.text = request.path, .gameDelay = slowness};
    };
    const auto send = [&] {
        auto request = std::make_unique<WebRequest>(WebCall{.url = "service:/a/b", .timeout = 30});
        WebRequest::WaitForService();
        return request;
    };
    const auto quick = send();
    const WebRequest next({.url = "service:/a/b"});
    std::this_thread::sleep_for(std::chrono::milliseconds(60));
    EXPECT_FALSE(next.IsDone()) << "answers only appear at the end of the frame";
    EXPECT_TRUE(quick->IsDone());
    EXPECT_EQ(quick->Answer().body, "/a/b");

    slowness = 4;
    const auto slow = send();
    EXPECT_FALSE(slow->IsDone());
    frameClock.unscaledTime += 3;
    EXPECT_FALSE(slow->IsDone());
    EXPECT_FLOAT_EQ(slow->Progress(), 0.75f);
    frameClock.unscaledTime += 1;
    EXPECT_TRUE(slow->IsDone());
    EXPECT_EQ(slow->Answer().body, "/a/b");

    slowness = 31;
    const auto tooSlow = send();
    frameClock.unscaledTime += 29;
    EXPECT_FALSE(tooSlow->IsDone());
    frameClock.unscaledTime += 1;
    EXPECT_TRUE(tooSlow->IsDone());
    EXPECT_EQ(tooSlow->Answer().status, 0);

    const auto cut = send();
    gameService.isReachable = false;
    EXPECT_TRUE(cut->IsDone());
    EXPECT_EQ(cut->Answer().status, 0);
}

TEST_F(WebRequestTest, RequestsToADeadServerCanTimeOutOrBeCancelled) {
    const DeadServer dead;
    const auto start = Clock::now();
    {
        const WebRequest released({.url = dead.address});
        WebRequest::CancelAll();
        const WebRequest anew({.url = dead.address});
    }
    EXPECT_LT(Clock::now() - start, std::chrono::seconds(5));
    const WebAnswer answer = Ask({.url = dead.address, .timeout = 1});
    EXPECT_EQ(answer.status, 0);
    EXPECT_NE(answer.error, "");
}

TEST_F(WebRequestTest, SilentServiceDoesNotBlockRequests) {
    const DeadServer dead;
    Handshake::RequireHandshake(dead.address, "oddly");
    const auto start = Clock::now();
    const auto askOften = [&] {
        std::vector<std::unique_ptr<WebRequest>> requests;
        for (int i = 0; i < 5; ++i)
            requests.push_back(std::make_unique<WebRequest>(WebCall{.url = dead.address}));
        return requests;
    };
    {
        const auto left = askOften();
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        WebRequest::CancelAll();
    }
    EXPECT_LT(Clock::now() - start, std::chrono::seconds(2)) << "the game must end at once";
    const auto usual = std::exchange(Handshake::timeout, std::chrono::milliseconds(500));
    for (const auto& request : askOften()) {
        WaitFor([&] { return request->IsDone(); });
        EXPECT_EQ(request->Answer().error, "There was no answer in time");
    }
    EXPECT_LT(Clock::now() - start, std::chrono::seconds(4)) << "only one of them waits";
    Handshake::timeout = usual;
}
