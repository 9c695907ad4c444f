/*
 * Plays each kind of element animation in and out and compares what is seen at the start, halfway
 * and at the end with written texts. Make builds a node that has the targets an animation can
 * name, Play runs the routine over a fixed number of frames, and Seen turns the state into text.
 * The instant versions must end in the same state as the animated ones. Other tests cover a part
 * that changes its parent, a reversed fade curve and a missing figure animation.
 */
#include "engine/motion/register.h"
#include "foundation/text/format.h"
#include "ui/views/WrittenScreen.h"
#include "ui/views/elements/ElementAnimations.h"

#include <cmath>

void RegisterElementAnimationClasses();

namespace {
struct ElementAnimations : WrittenScreen {
    static void SetUpTestSuite() {
        RegisterOnce({RegisterMotion, RegisterElementAnimationClasses});
    }

    // Takes a component's text without outer braces. The references move on to the newest node, so
    // Seen no longer describes an animation that was made earlier.
    BaseElementAnimation& Make(const std::string& members) {
        Node& node = Show("{ place: { width: 100, height: 100 }, Image: {}, Group: {}, " + members +
                          ", children: { In: { place: { x: 0, y: 0, width: 9, height: 9 } }, "
                          "Out: { place: { x: 400, y: 0, width: 9, height: 9 } }, "
                          "From: { place: { x: -400, y: 0, width: 9, height: 9 } }, "
                          "Part: { place: { width: 50, height: 50 } } } }");
        part = node.FindNode("Part");
        image = node.Find<Graphic>();
        group = node.Find<CanvasGroup>();
        return *node.Find<BaseElementAnimation>();
    }

    // Position, scale and both alphas of the part that moves.
    std::string Seen() const {
        // Measured from the screen and not from the parent, because an animation may give the part
        // another parent. Places are rounded, but scale and alpha are written as they are.
        const Vector3 place = part->WorldPosition() - screen.WorldPosition();
        return Format("{0} {1} x{2} {3} {4}", std::lround(place.x), std::lround(place.y),
                      part->scale.x, image->colour.a, group->alpha);
    }

    std::string Play(Routine routine) {
        // The fiber takes its first step at once, so the text below already shows the starting
        // position. Two frames are a quarter of a second, half of the usual duration; with six
        // more a whole second has passed, enough for the longest case.
        Fiber fiber(std::move(routine));
        std::string seen = Seen();
        Frames(2);
        seen += ", " + Seen();
        Frames(6);
        EXPECT_TRUE(fiber.IsTerminated());
        return seen + ", " + Seen();
    }

    Ref<Node> part;
    Ref<Graphic> image;
    Ref<CanvasGroup> group;
};

// A movement of this kind, with linear curves and half a second long.
std::string Moves(const std::string& kind, const std::string& members) {
    // Slopes of 1 at both ends make the curve a straight line, so that a quarter of the time is
    // also a quarter of the way.
    const std::string even = "{ keys: [{ out: 1 }, { time: 1, value: 1, in: 1 }] }";
    return kind + R"(: { duration: 0.5, toAnimate: "Part", curveIn: )" + even +
           ", curveOut: " + even + ", " + members + " }";
}
}  // namespace

TEST_F(ElementAnimations, ComeInAndGoOut) {
    const struct {
        std::string text;
        const char *in, *out;  // at the start, halfway and at the end
    } cases[] = {
        {R"(AlphaAnimator: { graphics: ".", duration: 0.5,
                             fadeOut: { keys: [{ value: 1, out: -1 }, { time: 1, in: -1 }] } })",
         "0 0 x1 0 1, 0 0 x1 0.5 1, 0 0 x1 1 1", "0 0 x1 1 1, 0 0 x1 0.5 1, 0 0 x1 0 1"},
        {R"(CanvasGroupAlphaAnimator: { group: ".", duration: 0.5 })",
         "0 0 x1 1 0, 0 0 x1 1 0.5, 0 0 x1 1 1", "0 0 x1 1 1, 0 0 x1 1 0.5, 0 0 x1 1 0"},
        {Moves("SimplePositionAnimation", R"(pivotIn: "In", pivotOut: "Out")"),
         "400 0 x1 1 1, 200 0 x1 1 1, 0 0 x1 1 1", "0 0 x1 1 1, 200 0 x1 1 1, 400 0 x1 1 1"},
        {Moves("SimplePositionAnimation",
               R"(pivotIn: "In", pivotOut: "Out", overrideDurationIn: 1)"),
         "400 0 x1 1 1, 300 0 x1 1 1, 0 0 x1 1 1", "0 0 x1 1 1, 200 0 x1 1 1, 400 0 x1 1 1"},
        {Moves("PreGameBoosterAnimation", R"(pivotFrom: "From", pivot: "In", pivotOut: "Out")"),
         "-400 0 x1 1 1, -200 0 x1 1 1, 0 0 x1 1 1", "0 0 x1 1 1, 200 0 x1 1 1, 400 0 x1 1 1"},
        {Moves("CurvedPositionAnimation", R"(pivotIn: "In", pivotOut: "Out",
                   curveMidPointDirection: "0 3 0", curveMidpointWeight: 0.5)"),
         "400 0 x1 1 1, 200 100 x1 1 1, 0 0 x1 1 1", "0 0 x1 1 1, 200 100 x1 1 1, 400 0 x1 1 1"},
        {Moves("SimpleScaleAnimation", R"(scaleIn: "2 2 2", scaleOut: "1 1 1")"),
         "0 0 x1 1 1, 0 0 x1.5 1 1, 0 0 x2 1 1", "0 0 x2 1 1, 0 0 x1.5 1 1, 0 0 x1 1 1"},
    };
    // In runs before out, because out starts from where in has ended. Two cases need some
    // arithmetic. With overrideDurationIn 1, two frames are a quarter of the way in, from 400 to
    // 300, while the way out keeps its half second and reaches 200. The curved path rises to 100:
    // 400 × 0.5 puts its control point 200 up, and a quadratic curve passes at half that height.
    for (const auto& [text, in, out] : cases) {
        BaseElementAnimation& animation = Make(text);
        EXPECT_EQ(Play(animation.AnimateIn()), in) << text;
        EXPECT_EQ(Play(animation.AnimateOut()), out) << text;

        // Without an animation, the part ends up in the same place.
        const auto end = [](std::string_view way) { return way.substr(way.rfind(", ") + 2); };
        // Cuts off the part after the last comma, which is the state at the end.
        animation.SetInstantIn();
        EXPECT_EQ(Seen(), end(in)) << text;
        animation.SetInstantOut();
        EXPECT_EQ(Seen(), end(out)) << text;
    }
}

TEST_F(ElementAnimations, RisingFadeOutCurveShowsTheGraphic) {
    // The curve gives the alpha itself and isn't turned round for going out, so one that climbs to
    // 1 leaves the graphic visible.
    BaseElementAnimation& animation = Make(
        R"(AlphaAnimator: { graphics: ".", duration: 0.5, fadeOut: { keys: [{}, { time: 1, value: 1 }] } })");
    animation.SetInstantOut();
    Play(animation.AnimateOut());
    EXPECT_EQ(image->colour.a, 1);
}

// The part leaves its parent, but its first position and scale are remembered for good.
TEST_F(ElementAnimations, CurvedMoveStartsAtTheFirstPosition) {
    BaseElementAnimation& animation =
        Make(Moves("CurvedPositionWithScaleAnimation", R"(pivotIn: "In", pivotOut: "Out",
            useStartPositionAsPivotOut: true, toScale: "Part",
            scaleInCurve: { keys: [{ value: 1, out: 2 }, { time: 1, value: 3, in: 2 }] },
            scaleOutCurve: { keys: [{ value: 1 }, { time: 1, value: 1 }] })"));
    // Moved before the first animation, so 200 is the place that is remembered. In starts there
    // instead of at Out's 400, and the way out returns to it.
    part->position = {0, 200, 0};
    // Halfway the scale is 1 + 2 × 0.5 = 2. The final 2.5 is the curve's value at three quarters
    // of the time, in the frame before the last, and not the 3 at its end.
    EXPECT_EQ(Play(animation.AnimateIn()), "0 200 x1 1 1, 0 100 x2 1 1, 0 0 x2.5 1 1");
    EXPECT_EQ(part->Parent(), &screen);
    EXPECT_EQ(Play(animation.AnimateOut()), "0 0 x1 1 1, 0 100 x1 1 1, 0 200 x1 1 1");
    // The instant version goes to the Out pivot at 400, not to the remembered position.
    animation.SetInstantOut();
    EXPECT_EQ(Seen(), "400 0 x1 1 1");
}

TEST_F(ElementAnimations, AFigureThatLacksAnAnimationTakesNoTime) {
    BaseElementAnimation& animation =
        Make(R"(Figure: {}, SkeldaElementAnimation: { skelda: ".", animationIn: "wave",
                                                      amountOfTimeToWaitForIn: 9 })");
    // The routine must end in the fiber's first step, without waiting the 9 seconds. The way out
    // has no animation named at all and must end as quickly.
    EXPECT_TRUE(Fiber(animation.AnimateIn()).IsTerminated());
    EXPECT_TRUE(Fiber(animation.AnimateOut()).IsTerminated());
}
