/*
 * Plays animations written in templates and checks the positions, scales, colours and alphas they
 * leave behind. Show puts a template's text on the screen, Play finds an animator in it by name
 * and hands it to the player, and Steps moves the player on by 0.05 seconds at a time, without
 * updating the node tree. An animation's first step is at time 0, so a delay of 0.1 seconds is
 * over on the third step. The expected numbers rest on this step length.
 */
#include "engine/canvas/canvas.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/image.h"
#include "engine/canvas/register.h"
#include "engine/draw/cameras/camera.h"
#include "engine/draw/cameras/register.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/motion/clip_player.h"
#include "engine/motion/figure.h"
#include "engine/motion/register.h"
#include "engine/motion/scene_object_animations.h"
#include "engine/node/component_classes.h"
#include "engine/node/node_tree.h"
#include "engine/node/rectangle.h"
#include "engine/node/templates.h"
#include "foundation/time/clock.h"
#include "ui/views/animations/ClientAnimationsSystem.h"

#include <gtest/gtest.h>

namespace {
// Counts the calls of its action, so that a test can see in which step they're made.
struct Bell : Component {
    void Actions(ActionList& a) override {
        a("Ring", [this] { ++rings; });
    }
    int rings = 0;
};

struct ViewAnimationsTest : testing::Test {
    static void SetUpTestSuite() {
        // Templates name these classes, so they're registered before the first test of the suite.
        RegisterCanvas();
        RegisterDrawing();
        RegisterMotion();
        ClientAnimationsSystem::RegisterClasses();
        RegisterComponent<Bell>("Bell");
    }

    ViewAnimationsTest() {
        screenSize = {1080, 1920};
        frameClock.step = 0.05f;
        Camera& camera = tree.CurrentScene().AddChild("Camera").Add<Camera>();
        screen.AddRectangle();
        screen.Add<Canvas>().SetCamera(camera);
    }

    // Show adds a screen. Play starts one of its animators, such as "A".
    Node& Show(const std::string& children) {
        // The loader hands out `text` whatever the path is, so it's set before the copy is made.
        text = "{ children: {" + children + "} }";
        return *templates.Copy("Screen" + std::to_string(++screens), screen);  // paths are cached
    }
    // Takes the first node of that name anywhere on the screen. A test that shows another template
    // with the same names has to destroy the old one first, or the old animator would play again.
    void Play(const char* animator) {
        player->Play(Ref(screen.FindNodes(animator).at(0)->Find<SceneObjectAnimator>()));
    }
    void Steps(int count) {
        while (count-- > 0) player->Step();
    }
    // 100 steps are 5 seconds, far longer than the animations played this way. One that loops
    // would fail here.
    void PlayToEnd(const char* animator) {
        Play(animator);
        Steps(100);
        EXPECT_FALSE(player->AnyRunning());
    }

    std::string text;
    int screens = 0;
    NodeTree tree;
    Templates templates{
        [this](const std::string&) -> std::expected<std::string, std::string> { return text; }};
    Node& screen = tree.CurrentScene().AddChild("Screen");
    SceneObjectAnimationsSystem system;
    // This and the player are made from `system`, so they stay below it and are destroyed before
    // it.
    ClientAnimationsSystem animations{system.logicRegistry};
    std::unique_ptr<ISceneObjectAnimationPlayer> player = system.playerFactory.CreatePlayer();
};
}  // namespace

// Flights end beyond the edge of the screen, at a distance of 1.25 times the element's size.
TEST_F(ViewAnimationsTest, ElementsFlyStraightAwayFromTheMiddleAndBack) {
    // At x -200 the element flies left: half the screen's width is 540 and 1.25 × 100 is 125,
    // which gives -665. At y 300 it's 960 + 1.25 × 60 = 1035. The diagonal flight passes the side
    // edge first, so both its distances are 665. An element in the middle has no direction to take
    // and stays there.
    const struct {
        const char* place;
        Vector2 end;  // the element's middle, from the middle of the screen
    } cases[] = {
        {"width: 100, height: 100", {0, 0}},
        {"width: 100, height: 60, x: -200", {-665, 0}},
        {"width: 100, height: 60, y: 300", {0, 1035}},
        {"width: 100, height: 60, x: 200, y: -200", {665, -665}},
    };
    for (const auto& [place, end] : cases) {
        Node& top = Show("It: { place: { " + std::string(place) + R"( }, scale: 0 },
            A: { SceneObjectAnimator: { target: "It" },
                 WidgetScaleFromCenter: { curve: { keys: [{ value: 0 }, { time: 0.3, value: 1 }] } } },
            B: { SceneObjectAnimator: { target: "It" },
                 WidgetScaleFromCenter: { curve: { keys: [{ value: 1 }, { time: 0.3, value: 0 }] } } })");
        Node& it = *top.FindNode("It");
        PlayToEnd("A");
        EXPECT_LT(Length(Vector2(it.WorldPosition() - screen.WorldPosition()) - end), 0.1f)
            << place;
        PlayToEnd("B");
        // `position` is the shift from the place in the template, so 0 means that the element is
        // home again.
        EXPECT_LT(Length(it.position), 0.01f) << place;
        EXPECT_EQ(it.scale.x, 0);
        // Otherwise Play would find this case's animators again in the next one.
        top.Destroy();
        tree.DeleteDestroyed();
    }
}

TEST_F(ViewAnimationsTest, RepeatedFlightsStartAtTheFirstPosition) {
    Node& it = *Show(R"(It: { position: [7, 0], WidgetTranslateOffScreenAnimation: {
        offset: "-100 0", curve: { keys: [{ value: 0 }, { time: 0.3, value: 2 }] } },
        children: { A: { SceneObjectAnimator: { target: "It", animation: "It" } } } })")
                    .FindNode("It");
    // The second run ends at 7 - 100 = -93 too, not at -193, because the offset counts from where
    // the node stood before the first run.
    for (int i = 0; i < 2; ++i) {
        PlayToEnd("A");
        EXPECT_EQ(it.position.x, -93);  // it stops at the end, though the curve goes on to 2
    }
}

TEST_F(ViewAnimationsTest, FadedOutNodesAreDisabled) {
    // `animation` names the node that holds the animation and `target` the node it changes, so A
    // and C can share the one on Out.
    Node& top = Show(R"(
        Picture: { Image: { colour: "#FF0000" } },
        Both: { Image: {}, Group: { alpha: 0.5 } },
        Out: { WidgetColorAnimation: { colour: "00000000", curve: { keys: [{ value: 0 }, { time: 0.2, value: 1 }] } } },
        In: { WidgetColorAnimation: { colour: "00FF0080", curve: { keys: [{ value: 0 }, { time: 0.2, value: 1 }] } } },
        A: { SceneObjectAnimator: { target: "Picture", animation: "Out" } },
        B: { SceneObjectAnimator: { target: "Picture", animation: "In" } },
        C: { SceneObjectAnimator: { target: "Both", animation: "Out" } })");
    const Image& image = *top.FindNode("Picture")->Find<Image>();
    PlayToEnd("A");
    // Fading to an alpha of 0 switches the image off, and B's alpha of 80 switches it on again.
    EXPECT_FALSE(image.Enabled());
    PlayToEnd("B");
    EXPECT_TRUE(image.Enabled());
    EXPECT_EQ(ToText(image.colour), "00FF0080");
    PlayToEnd("C");
    // Where the node has a group, the fade goes to the group's alpha and the image stays enabled.
    EXPECT_EQ(top.FindNode("Both")->Find<CanvasGroup>()->alpha, 0);
    EXPECT_TRUE(top.FindNode("Both")->Find<Image>()->Enabled());
}

TEST_F(ViewAnimationsTest, GroupsAndFiguresFade) {
    Node& top = Show(R"(
        It: { Group: {}, children: { One: { Figure: {} }, Two: { Figure: { tint: "#FF0000" } } } }, Empty: {},
        A: { SceneObjectAnimator: { target: "It" }, WidgetCanvasGroupFader: { from: 1, to: 0.25, duration: 0.1 } },
        B: { SceneObjectAnimator: { target: "It" }, WidgetSkeldaFader: { duration: 0.1,
             curve: { keys: [{ value: 1, out: -1 }, { time: 1, in: -1 }] } } },
        C: { SceneObjectAnimator: { target: "Empty" }, WidgetCanvasGroupFader: { duration: 9 } },
        D: { SceneObjectAnimator: { target: "Empty" }, WidgetSkeldaFader: { duration: 9 } })");
    PlayToEnd("A");
    EXPECT_EQ(top.FindNode("It")->Find<CanvasGroup>()->alpha, 0.25f);
    PlayToEnd("B");
    // The curve is a straight line from 1 to 0 over the fader's 0.1 seconds. The steps at 0 and
    // 0.05 give 1 and 0.5, and the third ends the fade without setting 0.
    for (const Figure* const figure : top.FindAllBelow<Figure>())
        EXPECT_FLOAT_EQ(figure->tint.a, 0.5f) << "the curve's last value isn't reached";
    // Empty has neither a group nor figures, so these end on their first step instead of lasting 9
    // seconds.
    for (const char* const nothing : {"C", "D"}) {
        Play(nothing);
        Steps(1);
        EXPECT_FALSE(player->AnyRunning());
    }
}

TEST_F(ViewAnimationsTest, AMoveThatIsCutOffEndsAtItsDestination) {
    Node& top = Show(R"(
        From: { place: { width: 10, height: 10, x: -100 } }, To: { place: { width: 10, height: 10, x: 100 } },
        It: { place: { width: 10, height: 10 }, Group: {} },
        A: { SceneObjectAnimator: {}, CanvasGroupAnimation: { animatorPivot: "It", sourcePivot: "From",
             destPivot: "To", alphaGroup: "It", delay: 0.1, duration: 0.2,
             alphaCurve: { keys: [{ value: 0.2 }, { time: 1, value: 0.8 }] } } })");
    Node& it = *top.FindNode("It");
    const float& alpha = it.Find<CanvasGroup>()->alpha;
    const auto place = [&] { return it.WorldPosition().x - screen.WorldPosition().x; };

    Play("A");
    Steps(1);
    // The alpha curve's first value is already set during the delay, while the element waits at
    // its own place.
    EXPECT_EQ(alpha, 0.2f);
    player->Clear();  // during the delay, nothing changes
    EXPECT_EQ(alpha, 0.2f);
    EXPECT_EQ(place(), 0);

    Play("A");
    // The fifth step is at 0.2 seconds. The delay takes 0.1 of them, so half of the 0.2 seconds of
    // movement has passed, and the middle between -100 and 100 is 0.
    Steps(5);
    EXPECT_NEAR(place(), 0, 0.01f);  // half-way
    player->Clear();
    EXPECT_NEAR(place(), 100, 0.01f);
    EXPECT_EQ(alpha, 0.8f);
}

TEST_F(ViewAnimationsTest, ClipsChangeNodesAndComponentsForTheirLength) {
    Node& top = Show(R"(Sign: { Group: {}, ClipPlayer: { clips: {
            Swing: { tracks: [
                { node: "Sign", value: "y", curve: { keys: [{ value: 1 }, { time: 0.2, value: 3 }] } },
                { node: "Sign", value: "Group.alpha", curve: { keys: [{ value: 0 }, { time: 0.1, value: 0.5 }] } } ] },
            Blink: { loops: true, tracks: [{ node: "Sign", value: "scale", curve: { keys: [{}, { time: 0.1, value: 1 }] } }] } } } },
        A: { SceneObjectAnimator: { target: "Sign" }, PlayVellumAnimation: { clip: "Swing", delay: 0.1 } },
        B: { SceneObjectAnimator: { target: "Sign" }, PlayVellumAnimation: { clip: "Blink" } })");
    Node& sign = *top.FindNode("Sign");
    // The player comes first, so a clip that it starts moves on in the tree's update of the same
    // frame.
    const auto frames = [&](int count) {
        while (count-- > 0) {
            player->Step();
            tree.Update();
        }
    };
    Play("A");
    frames(2);
    // The target is inactive while the clip waits for its delay.
    EXPECT_FALSE(sign.Active());
    frames(3);
    EXPECT_TRUE(sign.Active());
    // The clip starts in the third frame and has had three updates, 0.15 of its 0.2 seconds.
    // Easing turns 0.75 into 3 × 0.75² - 2 × 0.75³ = 0.84375, and 1 + 2 × 0.84375 = 2.6875.
    EXPECT_EQ(sign.position.y, 2.6875f);  // after three quarters of the time, with easing
    frames(3);
    EXPECT_EQ(sign.position.y, 3);
    // This track ends at 0.1 seconds, before the other one, and keeps its last value.
    EXPECT_EQ(sign.Find<CanvasGroup>()->alpha, 0.5f);
    EXPECT_FALSE(player->AnyRunning());
    Play("B");
    // Seven updates make 0.35 seconds, half-way through the fourth round of 0.1.
    frames(7);
    EXPECT_TRUE(player->AnyRunning());
    EXPECT_NEAR(sign.scale.x, 0.5f, 0.01f);
    // A looping clip has no end of its own, so the animation goes on until the clip is stopped.
    sign.Find<ClipPlayer>()->Stop();
    frames(1);
    EXPECT_FALSE(player->AnyRunning());
    // A track that can't be used is refused when the template is copied, not when the clip is
    // played.
    EXPECT_THROW(
        Show("Sign: { ClipPlayer: { clips: { A: { tracks: [{ value: \"Image.colour\" }] } } } }"),
        TemplateError);
}

TEST_F(ViewAnimationsTest, CallsAreMadeAfterTheirDelay) {
    // A gives only the action's name and reaches the Bell on its parent. B names the node as well,
    // and has no delay.
    Node& top = Show(R"(Tower: { Bell: {}, children: {
        A: { SceneObjectAnimator: {}, WaitInvoker: { duration: 0.1, call: "Ring" } },
        B: { SceneObjectAnimator: {}, WaitInvoker: { call: "Tower.Ring" } } } })");
    const Bell& bell = *top.FindNode("Tower")->Find<Bell>();
    Play("A");
    Steps(2);
    EXPECT_EQ(bell.rings, 0);
    Steps(1);
    EXPECT_EQ(bell.rings, 1);
    Play("B");
    Steps(1);
    EXPECT_EQ(bell.rings, 2);
}

// Curves for furniture may go beyond 1. For lights, higher values count as 1.
TEST_F(ViewAnimationsTest, FurnitureBouncesAndLightsFade) {
    Node& top = Show(R"(
        It: { position: [1, 2], scale: 2 },
        Lamp: { Sprite: { tint: "#FF0000", blend: "Add" } },
        Plain: { Sprite: { tint: "#FF0000" } },
        A: { SceneObjectAnimator: { target: "It" }, PropAnimationBounce: {
            squashAmount: "1 0.5 1", squashCurve: { keys: [{ value: 0 }, { time: 0.1, value: 1.2 }] },
            bounceOffset: "0 10 0", bounceCurve: { keys: [{ value: 0 }, { time: 0.2, value: 1 }] } } },
        B: { SceneObjectAnimator: { target: "It" }, PropAnimationBounce: { resetWhenDone: false,
            squashAmount: "1 0.5 1", squashCurve: { keys: [{ value: 0 }, { time: 0.1, value: 1 }] },
            bounceCurve: { keys: [{ value: 0 }, { time: 0.2, value: 1 }] } } },
        C: { SceneObjectAnimator: { target: "Lamp" }, PropAnimationLightColor: {
            fadeColor: "#0000FF", lightCurve: { keys: [{ value: 0 }, { time: 0.2, value: 1.2 }] } } },
        D: { SceneObjectAnimator: { target: "Plain" }, PropAnimationLightColor: {} })");
    Node& it = *top.FindNode("It");
    Play("A");
    Steps(4);
    // The fourth step is at 0.15 seconds, past the end of the squash curve, which holds its 1.2.
    // The factor is 1 + (0.5 - 1) × 1.2 = 0.4, and 2 × 0.4 = 0.8.
    EXPECT_NEAR(it.scale.y, 0.8f, 0.001f);
    EXPECT_GT(it.position.y, 5);
    player->Clear();  // everything is reset, wherever it's stopped
    EXPECT_EQ(it.scale, Vector3(2, 2, 2));
    EXPECT_EQ(it.position, Vector3(1, 2, 0));
    PlayToEnd("B");
    // Without the reset the squash stays, which halves the 2 in y.
    EXPECT_EQ(it.scale, Vector3(2, 1, 2));

    const Sprite& lamp = *top.FindNode("Lamp")->Find<Sprite>();
    Play("C");
    Steps(1);
    // A curve value of 0 gives the fade colour, and 1 the lamp's own tint.
    EXPECT_EQ(ToText(lamp.tint), "0000FFFF");
    Steps(20);
    EXPECT_EQ(ToText(lamp.tint), "FF0000FF");
    Play("D");
    Steps(1);
    EXPECT_FALSE(player->AnyRunning());
}
