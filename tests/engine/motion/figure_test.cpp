#include "engine/motion/figure.h"

#include "engine/motion/register.h"
#include "engine/motion/skelda_colours.h"
#include "engine/motion/skelda_extensions.h"
#include "engine/node/node_tree.h"
#include "engine/node/templates.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/clock.h"

#include <gtest/gtest.h>

namespace {
// An arm with a hand, which waves for two seconds.
constexpr const char* arm = R"({
    parts: [{ name: "hand", on: "arm" }, { name: "arm" }],
    animations: {
        wave: {
            length: 2,
            moves: [{ part: "arm", turn: { keys: [{ out: 45 }, { time: 2, value: 90, in: 45 }] } }],
            events: [{ time: 1.5, name: "loop_end" }, { time: 0.5, name: "loop_start" },
                     { time: 1, name: "Half" }, { time: 1.75, name: "Half" },
                     { time: 2, name: "Round" }],
        },
        rest: { length: 1, moves: [{ part: "hand", x: { keys: [{ value: 3 }] } }] },
    },
})";

std::expected<std::string, std::string> ReadText(const std::string& path) {
    if (path == "Figures/arm") return arm;
    if (path == "Figures/circle")
        return R"({ parts: [{ name: "a", on: "b" }, { name: "b", on: "a" }, { name: "c", on: "b" }] })";
    if (path == "pulsing")
        return R"({ Figure: { figure: "arm" }, SkeldaColorizer: { color: "#FF0000" },
                    SkeldaColorPulsator: { colorB: "#0000FF" } })";
    if (path == "held")
        return R"({ Figure: { figure: "arm", plays: "wave" }, SkeldaTimeSetter: { figure: ".", time: 1.5 } })";
    if (path == "shrinking") return R"({ DisappearanceFX: { fx: "arm" } })";
    return "{ Figure: { figure: \"" + path + "\" } }";
}

struct FigureTest : testing::Test {
    static void SetUpTestSuite() { RegisterMotion(); }

    FigureTest() {
        frameClock = {};
        figure.Play(0, "wave", Loop::No);
    }

    float Turn() { return figure.FindPart("arm")->turn; }
    float Time() { return figure.Current(0)->Time(); }

    // Runs the routine in steps of a quarter second, and returns how long that took.
    float SecondsOf(Routine routine, float most = 10) {
        fiber.Start(std::move(routine));
        float seconds = 0;
        for (fiber.Step(); !fiber.IsTerminated() && seconds < most; fiber.Step()) {
            frameClock.step = 0.25f;
            figure.Advance(frameClock.step);
            seconds += frameClock.step;
        }
        return seconds;
    }

    Templates templates{ReadText};
    NodeTree tree;
    Node& node = *templates.Copy("arm", tree.CurrentScene());
    Figure& figure = *node.Find<Figure>();
    Fiber fiber{FiberBucket::Manual};
};
}  // namespace

TEST_F(FigureTest, PlaysAnimationsThatReplaceFollowAndCoverEachOther) {
    const auto wave = figure.Current(0);
    figure.Advance(1);
    EXPECT_EQ(Turn(), 45);
    const auto next = figure.Queue(0, "rest", Loop::Yes, 0.5f);
    figure.Advance(1.25f);
    EXPECT_EQ(Turn(), 90) << "an animation that has ended keeps its last pose";
    EXPECT_TRUE(wave->IsOver());
    figure.Advance(0.5f);
    EXPECT_EQ(figure.Current(0), next);
    EXPECT_EQ(next->Time(), 0.25f) << "counted from the moment when it was due";
    EXPECT_EQ(figure.FindPart("hand")->place.x, 3);

    const auto above = figure.Play(1, "wave", Loop::Yes);
    figure.Advance(5);
    EXPECT_EQ(Turn(), 45) << "in its third round";
    EXPECT_FALSE(above->IsOver());
    figure.Play(1, "rest", Loop::No);
    EXPECT_TRUE(above->IsOver());
    EXPECT_TRUE(figure.Play(0, "fly", Loop::No)->IsOver())
        << "an unknown animation replaces nothing";
    EXPECT_EQ(figure.Current(0), next);
}

TEST_F(FigureTest, GoesOnAfterWeeks) {
    figure.Play(0, "wave", Loop::Yes);
    figure.Advance(2e6f);
    for (int i = 0; i < 64; ++i) figure.Advance(1 / 64.0f);
    EXPECT_EQ(Turn(), 45);
    const auto next = figure.Queue(0, "rest", Loop::Yes);
    for (int i = 0; i < 96; ++i) figure.Advance(1 / 64.0f);
    EXPECT_EQ(figure.Current(0), next);
    EXPECT_EQ(Time(), 0.5f);
}

TEST_F(FigureTest, RaisesTheEventsThatItPasses) {
    const auto wave = figure.Play(0, "wave", Loop::Yes);
    std::string passed;
    const Connection connection =
        wave->Passed.Connect([&](const FigureEvent& event) { passed += event.name.front(); });
    figure.Advance(0.5f);
    EXPECT_EQ(passed, "");
    figure.Advance(0.5f);
    EXPECT_EQ(passed, "l");
    figure.Advance(1);
    EXPECT_EQ(passed, "lHlHR") << "including events at its end";
    figure.Advance(0.75f);  // into the second round
    EXPECT_EQ(passed, "lHlHRl");
    wave->SetTime(3.6f);  // skips the events in between
    figure.Advance(0.25f);
    EXPECT_EQ(passed, "lHlHRlH");
    figure.Advance(2.5f);  // past two ends
    EXPECT_EQ(passed, "lHlHRlHRlHlHR");
}

TEST_F(FigureTest, FindsEventsByName) {
    using namespace SkeldaExtensions;
    EXPECT_EQ(GetEventTime(figure, "wave", "Half"), 1.75f);
    EXPECT_EQ(GetEventTimings(figure, "wave", "Half"), (std::vector{1.0f, 1.75f}));
    EXPECT_EQ(GetEventTime(figure, "wave", "half"), -1);
    EXPECT_EQ(GetRandomStartOfLoopEventName(figure, "wave"), "loop_start");
    EXPECT_EQ(GetRandomStartOfLoopEventName(figure, "rest"), "");
    EXPECT_EQ(GetEndOfLoopEventName(figure, "wave", "loop_start", false), "loop_end");
    EXPECT_EQ(GetEndOfLoopEventName(figure, "wave", "Loop_start", false), "")
        << "capitals matter in the stem";
    EXPECT_EQ(PlayStartingFromEvent(figure, "rest", "Half"), 0);
    EXPECT_EQ(figure.Current(0)->Length(), 2) << "nothing new plays";
    EXPECT_EQ(PlayStartingFromEvent(figure, "wave", "Half"), 1.75f);
    EXPECT_EQ(Turn(), 78.75f);
}

TEST_F(FigureTest, RoutinesEndWithTheirAnimationOrEvent) {
    using namespace SkeldaExtensions;
    EXPECT_EQ(SecondsOf(PlayUntilEnd(figure, "wave")), 2);
    EXPECT_EQ(SecondsOf(PlayUntilEnd(figure, "fly")), 0);
    EXPECT_EQ(SecondsOf(PlayUntilEvent(figure, "wave", "Half")), 1.25f);
    EXPECT_EQ(SecondsOf(WaitForEvent(figure, "Half")), 0.75f) << "the second one";
    EXPECT_LT(SecondsOf(WaitForEvent(figure, "Half")), 1) << "there is no third one";
    float left = 0;
    figure.Play(0, "wave", Loop::No)->SetTime(1.8f);
    EXPECT_EQ(SecondsOf(WaitUntilEvent(figure, "wave", "Half", [&](float time) { left = time; })),
              0);
    EXPECT_NEAR(left, -0.05, 1e-4);
}

TEST_F(FigureTest, LoopsBetweenTwoEvents) {
    using namespace SkeldaExtensions;
    std::string times;
    const Connection posed =
        figure.Posed.Connect([&] { times += std::to_string(int(Time() * 4)); });
    EXPECT_EQ(SecondsOf(PlayLoopBetweenEvents(figure, "wave", "loop_start", "loop_end", 0), 2), 2);
    fiber.Terminate();
    EXPECT_EQ(times.substr(0, 10), "0234563456") << "its end and its start are the same";
    figure.Advance(2);
    EXPECT_GT(Time(), 1.5f) << "nothing holds it any more";
    EXPECT_EQ(SecondsOf(PlayLoopBetweenEvents(figure, "wave", "loop_end", "loop_start", 0)), 0);

    SecondsOf(PlayTimeline(figure, "wave", 0, 1, 1, 2.5f, Curve::Linear(0, 0, 1, 1)));
    EXPECT_NEAR(Turn(), 22.5, 1e-3) << "halfway through the third round";
    const Curve evenly = Curve::Linear(0, 0, 1, 1);
    SecondsOf(PlayTimeline(figure, "wave", "loop_start", "loop_end", 1, 1, evenly));
    EXPECT_NEAR(Turn(), 67.5, 1e-3);
    EXPECT_EQ(SecondsOf(PlayTimeline(figure, "wave", "loop_start", "Never", 1, 1, evenly)), 0);
}

TEST_F(FigureTest, IsHeldAtOneMoment) {
    Figure& held = *templates.Copy("held", tree.CurrentScene())->Find<Figure>();
    for (int frame = 0; frame < 3; ++frame) {
        frameClock.step = 0.25f;
        tree.Update();
        tree.EndOfFrame();
        EXPECT_NEAR(held.FindPart("arm")->turn, 67.5, 1e-3);
    }
}

TEST_F(FigureTest, ShrinkingNodeSpawnsItsEffectOnce) {
    Node& shrinking = *templates.Copy("shrinking", tree.CurrentScene());
    shrinking.position = {3, 4, 0};
    const auto children = [&] { return tree.CurrentScene().Children().size(); };
    tree.Update();
    const auto before = children();
    shrinking.scale = {0.05f, 1, 1};
    for (int frame = 0; frame < 3; ++frame) tree.Update();
    ASSERT_EQ(children(), before + 1);
    EXPECT_EQ(tree.CurrentScene().Children().back()->position, Vector3(3, 4, 0));
}

TEST_F(FigureTest, ReportsPartsThatAreAttachedInACircle) {
    try {
        templates.Copy("circle", tree.CurrentScene());
        FAIL();
    } catch (const TemplateError& error) {
        const std::string_view told =
            "Figures/circle, line 1, column 1: the parts \"b\", \"a\" are attached in a circle";
        EXPECT_TRUE(std::string_view(error.what()).contains(told)) << error.what();
    }
}

// ---------------------------------------------------------------- colours
TEST_F(FigureTest, PulsesBetweenColoursOnThePartsThatAreChosen) {
    constexpr Colour red{1, 0, 0, 1}, blue{0, 0, 1, 1};
    const auto colour = [this](const char* part) { return figure.FindPart(part)->colour; };
    Node& pulsing = *templates.Copy("pulsing", tree.CurrentScene());
    Figure& shown = *pulsing.Find<Figure>();
    auto& pulsator = *pulsing.Find<SkeldaColorPulsator>();
    const auto hand = [&] { return shown.FindPart("hand")->colour; };
    const auto after = [&](float seconds) {
        frameClock.step = seconds;
        tree.EndOfFrame();
        return hand();
    };
    EXPECT_EQ(shown.tint, red);
    EXPECT_EQ(after(0.25f), (Colour{0.5f, 0, 0.5f, 1})) << "the first frame is halfway";
    EXPECT_EQ(shown.tint, Colour()) << "the tint has moved to the parts";
    EXPECT_EQ(after(0.5f), blue);
    EXPECT_NEAR(after(0.5f).r, 1, 0.0001f);
    after(2e6f);
    for (int i = 0; i < 32; ++i) after(1 / 64.0f);
    EXPECT_NEAR(after(0.5f).r, 1, 0.0001f) << "it still works after weeks";

    pulsator.SetSlotFilter([](const FigurePart& part) { return part.name == "arm"; });
    EXPECT_EQ(after(0), red) << "other parts keep the colorizer's colour";
    EXPECT_NEAR(shown.FindPart("arm")->colour.b, 1, 0.0001f);
    pulsator.SetEnabled(false);
    EXPECT_EQ(hand(), Colour());
    EXPECT_EQ(shown.tint, red);
    EXPECT_EQ(colour("hand"), Colour()) << "other figures aren't changed";

    Node& empty = tree.CurrentScene().AddChild("Empty");
    empty.Add<Figure>();
    empty.Add<SkeldaColorizer>().SetSlotsColor(red, {});
    EXPECT_EQ(empty.Find<Figure>()->tint, Colour());
}
