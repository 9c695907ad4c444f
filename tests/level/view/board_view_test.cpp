/*
 * Runs the routines that scale, move, dim and fade a game board, frame by frame, and compares what
 * is seen with exact values. The animation tests write a node template as text, find the component
 * on it, and either hand its routine to Watch or advance the frames themselves. Their durations
 * are multiples of the fixture's frame step, so the values in each frame come out as round
 * numbers. The last test has no animation: it raises presentation events by hand and asks the
 * listener whether board input is blocked.
 */
#include "LevelViewTest.h"
#include "engine/canvas/image.h"
#include "foundation/text/format.h"
#include "level/view/GameboardElements.h"
#include "level/view/GameboardOverlayFader.h"
#include "level/view/ViewInputBlockingListener.h"

#include <cmath>

namespace {
struct BoardViewParts : LevelViewTest {
    // An eighth of a second is exact in binary, so two steps make exactly 0.25, and an animation
    // of that length ends on its second frame.
    BoardViewParts() { frameClock.step = 0.125f; }

    // Runs the routine to its end, and returns what is seen in each frame.
    template <class Look> std::string Watch(Routine routine, Look look) {
        // Creating the fiber runs the routine up to its first wait, so the first look comes after
        // that. A routine that never waits gives a single value, like AnimateIn of the overlay
        // below.
        const Fiber fiber(std::move(routine));
        std::string seen = look();
        // The limit of 20 frames keeps a routine that doesn't end from hanging the test. The check
        // after the loop then fails instead.
        for (int i = 0; i < 20 && !fiber.IsTerminated(); ++i) {
            Frames(1);
            seen += " " + look();
        }
        EXPECT_TRUE(fiber.IsTerminated());
        return seen;
    }
};
}  // namespace

TEST_F(BoardViewParts, TheBoardPopsAndComesBackToItsSize) {
    Node& board =
        Write(R"({ scale: 2, GameboardScaler: { pivot: ".", duration: 0.25, scaleOutDuration: 0.125,
        scaleCurveIn: { keys: [{}, { time: 0.5, value: 1.5 }, { time: 1, value: 1 }] },
        scaleCurveOut: { keys: [{ value: 1 }, { time: 1 }] } } })");
    auto& scaler = *board.Find<GameboardScaler>();
    const auto size = [&board] { return Format("{0}", board.scale.x); };
    // The curve is multiplied by the template's scale of 2. Going out takes one frame, from 2 × 1
    // to 2 × 0. Coming in takes two: 2 × 1.5 = 3 halfway, then 2 × 1 = 2.
    EXPECT_EQ(Watch(scaler.AnimateOut(), size), "2 0");
    EXPECT_EQ(Watch(scaler.AnimateIn(), size), "0 3 2");
    scaler.SetInstantOut();
    EXPECT_EQ(size(), "0");
    // The node's scale is 0 by now, so the 2 must come from what the scaler has remembered.
    scaler.SetInstantIn();
    EXPECT_EQ(size(), "2");
}

TEST_F(BoardViewParts, TheBoardMovesAndKeepsItsPlaceInANewLayout) {
    Node& view = Write(
        R"({ GameboardView: { boardPivotZoomer: "Zoomer", boardPivot: "Zoomer", positionAndMaxSizeRect: "." },
        GameboardPosition: { duration: 0.25, pivot: "Zoomer/Mover", moveToPivot: "Aside", view: ".",
            moveCurveIn: { keys: [{ out: 1 }, { time: 1, value: 1, in: 1 }] },
            moveCurveOut: { keys: [{ value: 1, out: -1 }, { time: 1, in: -1 }] } },
        children: { Zoomer: { place: { width: 0, height: 0 }, children: { Mover: { place: { width: 0, height: 0 } } } },
                    Aside: { place: { width: 0, height: 0, x: 300 } } } })");
    Node& mover = *view.FindNode("Zoomer/Mover");
    const auto place = [&] {
        // Measured from the view, so the view's own place on the screen doesn't matter, and
        // rounded because world positions are floats.
        return Format("{0}", std::lround(mover.WorldPosition().x - view.WorldPosition().x));
    };
    auto& movement = *view.Find<GameboardPosition>();
    // Slopes of 1 at both keys make the curve a straight line, so half the time gives half the
    // way: 150 of 300.
    EXPECT_EQ(Watch(movement.AnimateIn(), place), "0 150 300");
    // The board is already at its target, so the new layout puts it at the target's new place
    // without waiting for a frame: 300 from the template and 100 from here make 400.
    view.FindNode("Aside")->position.x = 100;
    view.Find<GameboardView>()->LayoutChanged.Raise();
    EXPECT_EQ(place(), "400");
    EXPECT_EQ(Watch(movement.AnimateOut(), place), "400 200 0");
}

TEST_F(BoardViewParts, TheGroundDimsAtOnceAndClearsSlowly) {
    Node& ground =
        Write(R"({ Image: { enabled: false }, GameboardOverlay: { overlay: ".", duration: 0.25,
        minAlpha: 0.25, maxAlpha: 0.75, curveOut: { keys: [{ value: 1, out: -1 }, { time: 1, in: -1 }] } } })");
    auto& overlay = *ground.Find<GameboardOverlay>();
    auto& image = *ground.Find<Image>();
    const auto seen = [&image] {
        return Format("{0}{1}", image.Enabled() ? "" : "off", image.colour.a);
    };
    EXPECT_EQ(Watch(overlay.AnimateIn(), seen), "0.75");
    // The curve picks a point between minAlpha and maxAlpha: halfway it is 0.5, which gives 0.25 +
    // 0.5 × 0.5 = 0.5. At the end the alpha is still 0.25, so it's the disabled image that clears
    // the ground.
    EXPECT_EQ(Watch(overlay.AnimateOut(), seen), "0.75 0.5 off0.25");
    overlay.SetInstantIn();
    EXPECT_EQ(seen(), "0.75");
    overlay.SetInstantOut();
    EXPECT_EQ(seen(), "off0.25");
}

TEST_F(BoardViewParts, AFadeReplacesTheOneBefore) {
    Node& node = Write(
        R"({ ShaderImage: { enabled: false }, GameboardOverlayFader: { fadeMaterial: "BoardFade", fadeImage: ".",
        fadeInCurve: { keys: [{}, { time: 0.25, value: 1 }] }, alphaInCurve: { keys: [{ value: 1 }, { time: 0.125, value: 0.5 }] },
        fadeOutCurve: { keys: [{}, { time: 0.125 }] }, alphaOutCurve: { keys: [{}, { time: 0.25, value: 0.75 }] } } })");
    auto& fader = *node.Find<GameboardOverlayFader>();
    const auto& image = *node.Find<ShaderImage>();
    fader.StartFadeIn();
    Frames(2);
    // Without Initialize, a fade doesn't start and the image stays disabled.
    EXPECT_FALSE(fader.CanRun() || image.Enabled());

    fader.Initialize();
    fader.StartFadeIn();
    Frames(2);
    EXPECT_TRUE(fader.IsRunning() && image.Enabled());
    Frames(4);
    EXPECT_FALSE(fader.IsRunning() || image.Enabled());

    fader.StartFadeIn();
    fader.StartFadeOut();
    // A finished fade in disables the image, as seen above. It's still enabled after these frames,
    // so the fade out has stopped the fade in. The alpha of 0.75 is the last key of alphaOutCurve,
    // which runs to its end although fadeOutCurve is shorter.
    Frames(6);
    EXPECT_TRUE(image.Enabled());
    EXPECT_EQ(image.material->Get("_AlphaAmount"), ShaderValue(0.75f));
    EXPECT_EQ(Material(*image.material).Shader(), "BoardFade");
}

TEST_F(BoardViewParts, MarkedViewsBlockBoardInput) {
    struct Above : Component, IView {
        Node& Root() override { return Owner(); }
    };
    IViewPresentationEvents events;
    const ViewInputBlockingListener listener(events);
    std::vector<IView*> views;
    for (const bool blocks : {true, true, false}) {
        Node& node = screen.AddChild("View");
        if (blocks) node.Add<BlockGameboardInput>();
        views.push_back(&node.Add<Above>());
    }
    events.ViewWillShow.Raise(*views[2]);
    EXPECT_FALSE(listener.IsBlockingInput());
    // The first view is shown twice but hidden once, and must not block any longer after that. A
    // plain counter would still be at 3 − 2 = 1 when both views are hidden.
    for (IView* const view : {views[0], views[0], views[1]}) events.ViewWillShow.Raise(*view);
    events.ViewDidHide.Raise(*views[0]);
    EXPECT_TRUE(listener.IsBlockingInput());
    events.ViewDidHide.Raise(*views[1]);
    EXPECT_FALSE(listener.IsBlockingInput());
}
