/*
 * Checks how tweens change sizes, alphas and active states from frame to frame. Each test builds
 * nodes from a text template, steps time with Frame() and compares what the components show with
 * values worked out from the curve and the step. The class registrations in the fixture's
 * constructor must come first, as the templates name these classes.
 */
#include "ui/toolkit/tweens/Tweens.h"

#include "../ToolkitScreen.h"
#include "engine/canvas/image.h"
#include "ui/toolkit/tweens/FadeOuts.h"

void RegisterToolkitTweenClasses();
void RegisterToolkitLabelClasses();

namespace {
// Frames last an eighth of a second.
struct ToolkitTweens : ToolkitScreen {
    ToolkitTweens() { RegisterOnce({RegisterToolkitTweenClasses, RegisterToolkitLabelClasses}); }
    // A straight line from 0 to 1: both tangents are 1, so the curve's value equals the progress
    // and expected numbers can be worked out by hand.
    static constexpr const char* even = "{ keys: [{ out: 1 }, { time: 1, value: 1, in: 1 }] }";
};
}  // namespace

TEST_F(ToolkitTweens, SizesGrowWhenSwitchedOn) {
    const auto grow = [this](const char* duration) {
        return &Make<UIElement>(Format(
            R"(UIElement: {{ size: "5 5" }}, AnimateUISizeOnEnable: {{ uiElement: ".", duration: {0}, curve: {1}, startSize: "10 10", endSize: "30 30" }} )",
            duration, even));
    };
    // With a duration of zero the element keeps its own size and takes neither the start nor the
    // end size.
    EXPECT_EQ(grow("0")->Size(), Vector2(5, 5));
    UIElement& element = *grow("0.5");
    std::string sizes;
    for (int i = 0; i < 5; ++i) {
        // Read before the frame, yet the first value is 15: the tween has already moved one step,
        // 0.125 / 0.5 of the way from 10 to 30.
        sizes += Format("{0} ", element.Size().x);
        Frame();
    }
    EXPECT_EQ(sizes, "15 20 25 30 30 ");
}

TEST_F(ToolkitTweens, FadesEndInvisibleAndArentBegunAnew) {
    auto& sprite = Make<UISprite>(Format(
        R"(UIElement: {{ size: "5 5" }}, UISprite: {{ atlas: "Gallery/Ruler", color: "#FFFFFF80" }}, AnimateSpriteFadeOut: {{ sprite: ".", duration: 0.25, alphaCurve: {0} }})",
        even));
    sprite.Owner().Call("StartFadeout");
    const float start = sprite.Alpha();
    Frame();
    EXPECT_FLOAT_EQ(sprite.Alpha(), start / 2);
    // Called halfway through. A fade begun anew would still be visible after the next frame.
    sprite.Owner().Call("StartFadeout");
    Frame();
    EXPECT_EQ(sprite.Alpha(), 0);
}

TEST_F(ToolkitTweens, NegativeSpeedMakesAlphaSwing) {
    const auto play = [this](float speed) {
        Node& node = Show(Format(
            R"({{ Image: {{}}, TweenAlpha: {{ graphic: ".", alphaCurve: {0}, speed: {1}, progress: 0.75, useNegativeTime: true }} }})",
            even, speed));
        std::string alphas;
        for (int i = 0; i < 9; ++i) {
            // Each frame moves progress by speed / 8, so by 0.25 here. At speed -2 alpha falls
            // from 0.75 to 0, stays there for two frames and rises again.
            Frame();
            alphas += Format("{0} ", node.Find<Image>()->colour.a);
        }
        return alphas;
    };
    EXPECT_EQ(play(2), "0.75 1 1 1 1 1 1 1 1 ");
    EXPECT_EQ(play(-2), "0.75 0.5 0.25 0 0 0.25 0.5 0.75 1 ");
}

TEST_F(ToolkitTweens, NodesAreSwitchedOnAndDestroyed) {
    struct GoneCounter : Component {
        int count = 0;
        void Actions(ActionList& a) override {
            a("Gone", [this] { ++count; });
        }
    };
    Node& top = Show(
        R"({ ActiveObjectOnEnable: { listenToObjectState: "Heard", activateObjects: ["Other"], onDeactivation: "Gone" },
        children: { Heard: { active: false }, Other: { active: false }, Dying: { AutoDestroy: { destroyAfterSeconds: 0.25 } } } })");
    GoneCounter& counter = top.Add<GoneCounter>();
    Node &heard = *top.FindNode("Heard"), &other = *top.FindNode("Other");
    const Ref<Node> dying = top.FindNode("Dying");
    Frame();
    EXPECT_FALSE(other.Active());
    heard.SetActive(true);
    Frame();
    EXPECT_TRUE(other.Active() && dying);
    for (int i = 0; i < 3; ++i) {  // the second deactivation has no effect
        heard.SetActive(i == 1);
        Frame();
    }
    EXPECT_EQ(counter.count, 1);
    // A Ref tests false once its node is destroyed, so it may be asked afterwards.
    EXPECT_FALSE(dying);
}
