#include "cloud/client/KorvaneRequest.h"
#include "cloud/requests/fake_web.h"
#include "engine/web/game_service.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
struct GeneralQueueTest : testing::Test {
    GeneralQueueTest() {
        frameClock = {};
        webTimeFollowsFrames = true;
        web.answer = [this](const WebCall&) -> std::optional<WebAnswer> {
            if (!isAnswering) return {};
            return WebAnswer{.status = 200, .body = "fine"};
        };
    }
    ~GeneralQueueTest() override { webTimeFollowsFrames = false; }

    void Start(RequestPriority priority = RequestPriority::Default) {
        fibers.emplace_back(requests.Run(
                                {.url = "http://there"},
                                [this](const IWebRequest* request) {
                                    told += request ? request->Answer().body : "none";
                                },
                                priority),
                            FiberBucket::Manual);
        fibers.back().Step();
    }
    void Step(int times = 1) {
        for (; times > 0; --times) {
            for (Fiber& fiber : fibers) fiber.Step();
            FiberCtrl::Step();
        }
    }

    FakeWeb web;
    bool isAnswering = false, isPaused = false;
    std::string told;
    KorvaneRequest requests{
        web, {.requestTimeout = 20, .interactiveRequestTimeout = 5, .pauseRequests = [this] {
                  return isPaused;
              }}};
    const Connection timedOut =
        requests.RequestTimedOut.Connect([this](const auto&, const auto&) { told += "late "; });
    std::vector<Fiber> fibers;
};
}  // namespace

TEST_F(GeneralQueueTest, TwoRequestsRunAtATime) {
    for (int i = 0; i < 4; ++i) Start();
    EXPECT_EQ(web.sent.size(), 2u);
    Start(RequestPriority::Interactive);
    EXPECT_EQ(web.sent.size(), 3u);
    fibers[0].Terminate();
    Step();
    EXPECT_EQ(web.sent.size(), 4u) << "the next one takes its place";
    isAnswering = true;
    Step(10);
    EXPECT_EQ(told, "finefinefinefine");
    EXPECT_EQ(web.running, 0);
}

TEST_F(GeneralQueueTest, TimedOutRequestsKeepRunning) {
    Start(RequestPriority::Interactive);
    frameClock.unscaledTime = 6;
    Step(5);
    EXPECT_EQ(told, "late none");
    EXPECT_EQ(web.running, 1);
    isAnswering = true;
    Step(2);
    EXPECT_EQ(web.running, 0);
}

TEST_F(GeneralQueueTest, PauseStopsAllRequests) {
    isPaused = isAnswering = true;
    Start();
    Step(3);
    EXPECT_TRUE(web.sent.empty());
    isPaused = false;
    Step();
    isPaused = true;
    Step(3);
    EXPECT_EQ(web.running, 1);
    isPaused = false;
    Step(3);
    EXPECT_EQ(told, "fine");
    EXPECT_EQ(web.running, 0);
    EXPECT_THROW(KorvaneRequest(web, {.maxRequests = 0}), std::invalid_argument);
}
