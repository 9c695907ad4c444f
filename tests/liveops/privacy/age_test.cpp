#include "liveops/privacy/AgeInfoViews.h"
#include "ui/views/canvas/canvas_views.h"

namespace {
struct AgeTest : CanvasViewsTest {
    void Touch(PointerAction action) { button.OnPointer({.action = action}); }
    // The reported steps, each after its time in tenths of a second, as "0:1 6:1 ".
    std::string HoldFor(float seconds) {
        std::string told;
        float now = 0;
        const Connection heard = button.OnValueIncrement.Connect([&](int delta) {
            const int tenths = int(now * 10 + 0.5f);
            told += std::to_string(tenths) + ":" + std::to_string(delta) + " ";
        });
        Touch(PointerAction::Down);
        while (now < seconds) {
            now += frameClock.step;
            Frame();
        }
        Touch(PointerAction::Up);
        for (int i = 0; i < 20; ++i) Frame();
        return told;
    }
    AgeInfoIncrementButton& button = tree.Root().Add<AgeInfoIncrementButton>();
};
}  // namespace

TEST_F(AgeTest, TakesLargerStepsTheLongerTheButtonIsHeld) {
    EXPECT_EQ(HoldFor(0.3f), "0:1 ");
    const std::string held = HoldFor(5);
    EXPECT_TRUE(held.starts_with("0:1 6:1 ")) << held;
    std::string steps;
    for (const char* const step : {":1 ", ":2 ", ":4 "}) {
        int count = 0;
        for (std::size_t at = 0; (at = held.find(step, at)) != held.npos; ++at) ++count;
        steps += std::to_string(count) + " ";
    }
    EXPECT_TRUE(steps.starts_with("21 20 ")) << steps << held;
    EXPECT_EQ(HoldFor(0.3f), "0:1 ") << "it starts again with small steps";
}
