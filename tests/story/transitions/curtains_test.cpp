#include "curtains.h"

#include "foundation/fibers/fiber_helper.h"
#include "foundation/records/type_name.h"
#include "story/locations/ILocationSwitcherEvents.h"
#include "story/transitions/LocationSwitchAutoTransitions.h"
#include "story/transitions/TransitionViewAnimations.h"

#include <algorithm>
#include <cmath>
#include <set>

using enum TransitionViewType;

// ---------------------------------------------------------------- how they look
struct CurtainsOnScreen : CurtainsTest, testing::WithParamInterface<std::pair<int, int>> {
    CurtainsOnScreen() {
        screenSize = {float(GetParam().first), float(GetParam().second)};
        Show("children: { Pink: { Image: { colour: \"FF00FFFF\" } } }");
    }

    // The share of the screen that isn't covered.
    double Uncovered() {
        renderer.StartFrame();
        DrawCameras();
        renderer.FinishFrame();
        const Bitmap seen = window.Read();
        return double(std::ranges::count(seen.pixels, 0xFFFF00FF)) / double(seen.pixels.size());
    }

    Window window{"Test", GetParam().first, GetParam().second, WindowPlace::OffScreen};
    Renderer renderer;
};
INSTANTIATE_TEST_SUITE_P(Sizes, CurtainsOnScreen,
                         testing::Values(std::pair(180, 320), std::pair(240, 320),
                                         std::pair(520, 320)));

TEST_P(CurtainsOnScreen, CoverMoreAndMoreUntilNothingIsSeen) {
    for (int type = 0; type <= int(BlackFadeQuick); ++type) {
        SCOPED_TRACE(NameOfChoice(TransitionViewType(type)));
        const auto move = [&](Routine routine, double way) {
            double before = Uncovered();
            Fiber fiber(std::move(routine));
            int frames = 0;
            for (; !fiber.IsTerminated() && frames < 20; ++frames) {
                Frame();
                const double now = Uncovered();
                EXPECT_LE((now - before) * way, 0.001) << "frame " << frames;
                before = now;
            }
            EXPECT_GE(frames, 5);  // each lasts 0.05 s; some pass before everything has reacted
            EXPECT_LE(frames, 13);
        };
        EXPECT_EQ(Uncovered(), 1);
        move(controller->ShowTransitionView(TransitionViewType(type), "", "cat", Animate::Yes), 1);
        EXPECT_EQ(Uncovered(), 0);
        move(controller->RemoveAllTransitionViews(Animate::Yes), -1);
        EXPECT_EQ(Uncovered(), 1);
    }
}

TEST_P(CurtainsOnScreen, TheAwningHasFivePairsOfStripesAtMost) {
    Fiber awning(controller->ShowTransitionView(Stripes, "", "cat", Animate::No));
    Finish(awning);
    EXPECT_EQ(Uncovered(), 0);
    const Bitmap seen = window.Read();
    const auto isLight = [&](int x) { return (seen.At(x, 20) >> 8 & 255) > 160; };
    int edges = 0;
    for (int x = 1; x < seen.width; ++x) edges += isLight(x) != isLight(x - 1);
    EXPECT_GE(edges, 7);
    EXPECT_LE(edges, 9);
}

TEST_P(CurtainsOnScreen, SwipeHasNoGapNextToTheBolt) {
    Fiber arrival(controller->ShowTransitionView(Swipe, "", "cat", Animate::No));
    Finish(arrival);
    Fiber leave(controller->RemoveAllTransitionViews(Animate::Yes));
    while (!leave.IsTerminated()) {
        Frame();
        Uncovered();
        const Bitmap seen = window.Read();
        const auto isPink = [&](int x) {
            const std::uint32_t colour = seen.At(x, 20);
            return (colour >> 16 & 255) > 120 && (colour >> 8 & 255) < 60;
        };
        for (int x = 1; x < seen.width; ++x) EXPECT_FALSE(isPink(x) && !isPink(x - 1)) << x;
    }
}

// ---------------------------------------------------------------- when they're shown
TEST_F(CurtainsTest, CurtainsOfOneKindFollowEachOther) {
    Fiber first(controller->ShowTransitionView(Logo, "", "", Animate::Yes));
    Fiber second(controller->ShowTransitionView(Logo, "", "", Animate::Yes));
    Fiber removal(controller->RemoveTransitionView(Logo, Animate::Yes,
                                                   ITransitionController::MoveToFront::No));
    EXPECT_TRUE(controller->HasActiveTransitionView() && controller->IsAnimatingTransition());
    EXPECT_FALSE(first.IsTerminated());
    Finish(first);
    EXPECT_EQ(stack.Count(), 1);
    Finish(second);
    Finish(removal);
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_FALSE(controller->HasActiveTransitionView() || controller->IsAnimatingTransition());

    using enum TransitionLocation;
    Fiber level(controller->ShowTransitionView(BetweenLevels, "Later", "gulls", Animate::No));
    Fiber stripes(controller->ShowTransitionView(Stripes, "", "", Animate::No));
    EXPECT_EQ(Shown("PatternSwipeTransitionView"), 1);
    Node& pattern = stack.GetLayerAt(0).GetView()->Root();
    EXPECT_EQ(pattern.FindNode("Front/Text")->Find<Text>()->Get(), "Later");
    EXPECT_TRUE(pattern.FindNode("Front/Background/gulls"));
    Fiber except(controller->RemoveAllTransitionViewExcept(Pattern, Animate::No));
    Finish(except);
    EXPECT_EQ(stack.Count(), 1);
    Fiber nothing(controller->RemoveAllTransitionViewExcept(Pattern, Animate::Yes));
    EXPECT_TRUE(nothing.IsTerminated());
}

TEST_F(CurtainsTest, LoopedClipsEndAfterOneLoop) {
    std::string& stripes = files["Transitions/StripesTransitionView"];
    for (const std::string clip : {"in: { ", "out: { "})
        stripes.insert(stripes.find(clip) + clip.size(), "loops: true, ");
    Fiber in(controller->ShowTransitionView(Stripes, "", "", Animate::Yes));
    EXPECT_LT(Finish(in), 20);
    Fiber out(controller->RemoveAllTransitionViews(Animate::Yes));
    EXPECT_LT(Finish(out), 20);
}

TEST_F(CurtainsTest, BlockingViewsPreventCurtains) {
    struct Blocking : Component, IViewBlocksTransitions {};
    Show("").Owner().Add<Blocking>();
    Fiber fiber(controller->ShowTransitionView(Logo, "", "", Animate::Yes));
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_FALSE(controller->HasActiveTransitionView());
}

TEST_F(CurtainsTest, BackgroundsAreChosenByNameOrInTurn) {
    TransitionBackgrounds backgrounds;
    const std::string folder = std::string(TransitionBackgrounds::folder) + "/";
    for (int round = 0; round < 3; ++round) {
        std::set<std::string> seen;
        for (int i = 0; i < 4; ++i) seen.insert(backgrounds.GetBackground(i ? "" : "nobody"));
        EXPECT_EQ(seen, (std::set{folder + "cat", folder + "gulls", folder + "lighthouse",
                                  folder + "thread"}));
        EXPECT_EQ(backgrounds.GetBackground("gulls"), folder + "gulls");
    }
    fileRoots.content = SOURCE_FOLDER "/nowhere";
    EXPECT_EQ(TransitionBackgrounds().GetBackground("gulls"), "");
}

// ---------------------------------------------------------------- what uses them
TEST_F(CurtainsTest, CoverLocationSwitches) {
    ILocationSwitcherEvents switcher;
    const LocationSwitchAutoTransitions automatic(switcher, *controller);
    LocationSwitcherEventData change;
    switcher.SwitchStarted.Raise(change);
    EXPECT_FALSE(change.TransitionInAnimation);
    switcher.SwitchPrepareTransitions.Raise(change);
    Fiber in(std::move(change.TransitionInAnimation));
    Finish(in);
    EXPECT_EQ(Shown("LogoSwipeTransitionView"), 1);
    Fiber out(std::move(change.TransitionOutAnimation));
    Finish(out);
    EXPECT_EQ(stack.Count(), 0);
}

TEST_F(CurtainsTest, ViewsCanWaitForMovingCurtains) {
    const WaitForTransitionViewAnimationHandler handler(*controller);
    Fiber curtain(controller->ShowTransitionView(Stripes, "", "", Animate::Yes));
    TestView& view = Create("WaitForTransitionViewAnimation: {}");
    Fiber arrival(stack.PushView(Ref<IView>(view), Animate::Yes));
    while (!curtain.IsTerminated()) {
        EXPECT_FALSE(arrival.IsTerminated());
        Frame();
    }
    EXPECT_LE(Finish(arrival), 4);
}

TEST_F(CurtainsTest, ScrollOffsetStaysWithinOnePicture) {
    files["Scrolled"] =
        R"({ place: {}, ShaderImage: { material: "ScreenSpacePattern" }, BackgroundScroller: { speed: "2 -0.5" } })";
    const auto& scroller =
        *templates.Copy("Scrolled", tree.CurrentScene())->Find<BackgroundScroller>();
    for (int i = 0; i < 100; ++i) {
        Frame();
        const Vector2 offset = scroller.Offset();
        ASSERT_LE(std::max(fabsf(offset.x), fabsf(offset.y)), 1);
    }
    EXPECT_NE(scroller.Offset().y, 0);
}
