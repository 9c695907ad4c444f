#include "engine/canvas/groups.h"
#include "engine/canvas/text.h"
#include "liveops/entrypoints/FeatureButtonAnimators.h"
#include "liveops/entrypoints/FeatureTimer.h"
#include "ui/views/canvas/canvas_views.h"

namespace {
// Frames last 0.05 s, and each part of an animation takes 0.1 s.
struct ButtonPartsTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterComponent<FeatureTimer>("Time");
        RegisterComponent<FeatureButtonBounceAnimator>("Bounce");
        RegisterComponent<FeatureButtonTokenVisualAnimator>("Token");
        RegisterComponent<FeatureButtonTokenLabelAnimator>("Label");
        RegisterComponent<FeatureButtonFlyingTokensAnimator>("Tokens");
    }

    Node& Make(std::string text) {
        const std::string path = std::to_string(files.size());
        files[path] = std::move(text);
        return *templates.Copy(path, tree.CurrentScene());
    }
};
}  // namespace

TEST_F(ButtonPartsTest, ABounceLeavesTheButtonAsItWas) {
    Node& node = Make("{ scale: 2, Bounce: { button: \".\", delay: 0.1, duration: 0.1 } }");
    FeatureButtonBounceAnimator& bounce = *node.Find<FeatureButtonBounceAnimator>();
    float largest = 0;
    const auto run = [&](int frames) {
        for (; frames > 0 && bounce.IsRunning(); --frames) {
            Frame();
            largest = std::max(largest, node.scale.x);
        }
    };
    bounce.Animate();
    run(3);
    EXPECT_EQ(largest, 2);
    bounce.Animate();
    run(2);
    EXPECT_GT(largest, 2);
    bounce.Stop();
    EXPECT_EQ(node.scale.x, 2);

    bounce.Animate();
    run(20);
    EXPECT_FALSE(bounce.IsRunning());
    EXPECT_EQ(largest, 4);
    EXPECT_EQ(node.scale.x, 2);
}

TEST_F(ButtonPartsTest, TokensFlyInAndTheirNumberFollows) {
    std::string text = R"({
        Tokens: { token: "A", label: "B", delay: 0.1 },
        children: {
            From: {}, Out: { position: [0, 100] }, To: { position: [100, 0] },
            A: { Token: { token: "Coin", group: "Coin", WAY }, children: { Coin: { active: false, Group: {} } } },
            B: { Label: { token: "Count", group: "Count", amount: "Count", WAY },
                 children: { Count: { active: false, Group: {}, Text: {} } } } } })";
    const std::string way = R"(origin: "From", popsOutTo: "Out", bendsTo: "Out", destination: "To",
        fade: { keys: [{ value: 1 }, { time: 1 }] }, popOutDuration: 0.1, flyDuration: 0.1)";
    for (int i = 0; i < 2; ++i) text.replace(text.find("WAY"), 3, way);
    Node& node = Make(text);
    Node &coin = *node.FindNode("A/Coin"), &count = *node.FindNode("B/Count");
    auto& tokens = *node.Find<FeatureButtonFlyingTokensAnimator>();
    for (int run = 0; run < 2; ++run) {
        tokens.Animate(5);
        int coinSince = 0, countSince = 0, frames = 0;
        float faded = 1, furthest = 0;
        while (frames < 5 || coin.Active() || count.Active()) {
            ASSERT_LT(++frames, 30);
            Frame();
            if (frames == 4) tokens.Animate(7);  // only changes the amount
            if (coin.Active() && !coinSince) coinSince = frames;
            if (count.Active() && !countSince) countSince = frames;
            if (!coin.Active()) continue;
            faded = std::min(faded, coin.Find<CanvasGroup>()->alpha);
            furthest = std::max(furthest, coin.WorldPosition().x);
        }
        EXPECT_LT(coinSince, countSince);
        EXPECT_LT(frames, 15);
        EXPECT_LT(faded, 0.6f);
        EXPECT_FLOAT_EQ(furthest, 25) << "halfway round the bend";
        EXPECT_EQ(coin.Find<CanvasGroup>()->alpha, 1);
        EXPECT_EQ(count.Find<Text>()->Get(), "+ 7");
    }
}

TEST_F(ButtonPartsTest, LabelsShowTheTimeOfTheirFeature) {
    struct : IFeatureTimer {
        std::string FeatureType() const override { return "season"; }
        int GetSecondsLeft() const override { return seconds; }
        std::string CustomLabel() const override { return label; }
        int seconds = 0;
        std::string label;
    } timer;
    FeatureTimerRegistry timers;
    const FeatureTimerLifecycleHandler handler(timers);
    timers.RegisterFeatureTimer(timer);
    EXPECT_THROW(timers.RegisterFeatureTimer(timer), std::invalid_argument);

    const std::string text =
        R"({ place: {}, Text: { text: "Soon" }, Time: { text: ".", featureType: ")";
    const Text& other = *Make(text + "other\" } }").Find<Text>();
    const Text& label = *Make(text + "season\" } }").Find<Text>();
    EXPECT_EQ(label.Get(), "Ended") << "the time is there from the start";
    const struct {
        int seconds;
        const char *label, *shown;
    } cases[] = {{90061, "", "1d 1h"}, {3600, "Over", "1h 0m"}, {59, "", "59s"},
                 {0, "Over", "Over"},  {0, "Held", "Held"},     {-5, "Over", "Over"},
                 {-5, "", "Ended"}};
    for (const auto& c : cases) {
        timer.seconds = c.seconds;
        timer.label = c.label;
        Frame();
        EXPECT_EQ(label.Get(), c.shown);
    }
    EXPECT_EQ(other.Get(), "Soon") << "this feature has no timer";
}
