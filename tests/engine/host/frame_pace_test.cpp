#include "engine/host/frame_pace.h"

#include "foundation/time/clock.h"

#include <chrono>
#include <gtest/gtest.h>
#include <thread>

TEST(FramePace, LongFramesMakeOnlyAFewSteps) {
    frameClock = {};
    FramePace pace(std::nullopt);
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
    pace.NextFrame(60);
    EXPECT_GE(frameClock.unscaledStep, 0.2f);
    EXPECT_EQ(frameClock.step, 0.1f);
    int steps = 0;
    pace.RunFixedSteps([&] { ++steps; });
    EXPECT_EQ(steps, 5);

    pace.NextFrame(50);
    EXPECT_GE(frameClock.unscaledStep, 0.019f) << "it waits until the frame is due";
    EXPECT_LT(frameClock.unscaledStep, 0.1f);
}

TEST(FramePace, AFrameLiesBetweenTheLastTwoFixedSteps) {
    frameClock = {};
    frameClock.scale = 0.5f;
    frameClock.fixedStep = 0.04f;
    FramePace pace(0.06);
    std::string steps;
    for (int frame = 0; frame < 4; ++frame) {
        pace.NextFrame(60);
        pace.RunFixedSteps([&] { steps += frameClock.step == 0.04f ? "step " : "? "; });
        steps += std::to_string(int(frameClock.stepFraction * 100 + 0.5f)) + " ";
    }
    EXPECT_EQ(steps, "75 step 50 step 25 step 0 ");
}
