/*
 * Plays tutorial visuals on a small real board and checks them tick by tick. A factory creates the
 * visuals, which show a view through the test's presentation; the tests then look at the hand, the
 * veil and the pieces. Board and view share one camera, so a cell and the hand above it can be
 * compared. Routines are either stepped by hand together with the board's ticks or broken off
 * halfway. Most checks concern smooth movement and a board that is left as it was found.
 */
#include "engine/canvas/canvas.h"
#include "engine/canvas/register.h"
#include "engine/canvas/text.h"
#include "engine/input/input.h"
#include "engine/motion/figure.h"
#include "level/tutorials/TutorialView.h"
#include "level/tutorials/TutorialVisuals.h"
#include "ui/views/masks/MaskedVeil.h"
#include "ui/views/stack/IViewPresentation.h"

// Must come after the includes above, because its function Picture hides the class Picture.
#include "board/view/ShownBoard.h"

void RegisterMasksClasses();
void RegisterTutorialVisualsClasses();

namespace {
// Views appear and vanish at once here: closing ignores the wish to animate, and waiting ends
// immediately.
struct Presentation : IViewPresentation {
    explicit Presentation(Camera& camera) : camera(camera) {}
    void ShowView(IView& view) override { view.Root().Find<Canvas>()->SetCamera(camera); }
    void CloseAndDestroyView(IView& view, Animate) override { view.Root().Destroy(); }
    Routine WaitForAnimatingViews() override { co_return; }
    Camera& camera;
};

struct TutorialViewTest : ShownBoard {
    TutorialViewTest() {
        // The constructor runs for every test, but a static is initialised once, so the classes
        // are registered a single time. The comma operator keeps the calls in order.
        static const bool registered =
            (RegisterCanvas(), RegisterMasksClasses(), RegisterTutorialVisualsClasses(), true);
        static_cast<void>(registered);
        screenSize = {1080, 1920};
        input = {};
        goals = {{"n", 99}};
        // A movement takes 0.2 s, and so does the pause after it.
        looks["LevelPlaying/TutorialView"] = R"({
            Canvas: {},
            TutorialPieceAnimator: {
                swapPieceToTargetCurve: { keys: [{}, { time: 0.5, value: 1 }, { time: 1 }] },
                swapPieceScaleCurve: { keys: [{ value: 1 }] }, tapPieceScaleCurve: { keys: [{ value: 2 }] } },
            TutorialView: {
                highlightOverlay: "Veil", overlayFadeInDuration: 0.1, overlayFadeOutDuration: 0.1,
                tutorialTextBox: "Bubble", tutorialText: "Words", textBoxCurve: { keys: [{ value: 1 }] },
                tutorialArrow: "Arrow", pieceAnimator: ".", swapAndTapGraphics: "Hand", swapAndTapAnimation: "Look",
                skeldaAspectToScaleCurve: { keys: [{ value: 1 }] }, alphaCurve: { keys: [{ value: 1 }] },
                swapHorizontalCurve: { keys: [{}, { time: 1, value: 1 }] }, swapVerticalCurve: { keys: [{}, { time: 1, value: 1 }] },
                swapAnimationSpeed: 5, pauseBetweenAnimations: 0.2, tapAnimationDuration: 1, cooldownAfterInput: 0.5 },
            children: {
                Veil: { active: false, MaskedVeil: {} }, Bubble: { children: { Words: { Text: {} } } },
                Arrow: { place: { width: 0, height: 0 } },
                Hand: { place: { width: 0, height: 0 }, children: { Look: { Figure: {} } } } } })";
        // The added nodes give the board a mesh for highlighted cells and each piece a Shape,
        // which hints can move without moving the piece itself.
        Show("RGB\nGRG\nBGR\n",
             "BoardHighlightSystem: { tileMesh: \"Lit\" }, children: { Lit: { TileMesh: {} } }",
             "VisualHint: { hintPivot: \"Shape\" }, children: { Shape: {} }");
        shown->SetCamera(camera);
    }

    TutorialView& View() { return *tree.Root().FindBelow<TutorialView>(Search::All); }
    Vector2 PlaceOfHand() { return Vector2(View().Owner().FindNode("Hand")->position); }
    Node& ShapeAt(Coord at) { return *Look(at).FindNode("Shape"); }
    // A Shape rests at the origin of its piece, so its length is the distance it has been moved.
    float Away(Coord at) { return Length(Vector2(ShapeAt(at).position)); }

    // Press and release fall into separate frames, and the last NextFrame moves the input past the
    // release.
    void Touch() {
        for (const bool down : {true, false}) {
            input.PressButton(PointerButton::Left, down);
            input.NextFrame();
            Frames(1);
        }
        input.NextFrame();
    }

    // Runs a step's routine in the board's ticks.
    void Run(Routine routine) {
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        while (fiber.Step()) Frames(1);
    }

    // The camera, the presentation and the factory each depend on what stands above them, so they
    // must stay in this order.
    Camera& camera = tree.AddScene("Camera").Add<Camera>();
    Presentation presentation{camera};
    TutorialHighlightElementController elements;
    TutorialVisualsFactory factory{presentation, elements};
    const TutorialStepDialog step;
};
}  // namespace

TEST_F(TutorialViewTest, PiecesRehearseASwapAndNeverJump) {
    const auto visuals = factory.Create(*facade);
    visuals->Initialize(step);
    visuals->ShowInputAnimation({{0, 0}, {1, 0}}, TutorialInputAnimation::Default);
    // The rehearsal may move only the Shape. The piece's own node has to stay on its cell.
    const Vector3 root = Look({0, 0}).position;
    float before = 0, furthest = 0;
    // Runs one tick, rejects a jump of 0.35 or more, and stores the new distance for the next
    // comparison.
    const auto frame = [&] {
        Frames(1);
        const float away = Away({0, 0});
        EXPECT_LT(std::abs(away - before), 0.35f);
        furthest = std::max(furthest, before = away);
    };
    for (int i = 0; i < 20; ++i) frame();
    EXPECT_GT(furthest, 0.9f);
    EXPECT_EQ(Look({0, 0}).position, root);
    while (before < 0.6f) frame();

    // The loop above waits until the piece is at least 0.6 away, so the touch interrupts it far
    // from its cell.
    Touch();
    // Touch has run two ticks without a check, so the distance is read anew; otherwise the next
    // tick would be compared with an old place.
    before = Away({0, 0});
    for (int i = 0; i < 8; ++i) frame();
    EXPECT_EQ(ShapeAt({0, 0}).position, Vector3());
    EXPECT_EQ(ShapeAt({1, 0}).position, Vector3());
    for (int i = 0; i < 30; ++i) frame();
    EXPECT_GT(furthest, 0.5f) << "The animation starts again";
    visuals->HideInputAnimation();
    Frames(40);
    EXPECT_EQ(ShapeAt({0, 0}).position, Vector3());
}

TEST_F(TutorialViewTest, AHandTapsInTheMiddleUntilSomebodyTouchesTheScreen) {
    const auto visuals = factory.Create(*facade);
    visuals->Initialize(step);
    // The tick lets the view place the hand before its position is read.
    const auto placeFor = [&](const std::vector<Coord>& cells, TutorialInputAnimation animation) {
        visuals->ShowInputAnimation(cells, animation);
        Frames(1);
        return PlaceOfHand();
    };
    using enum TutorialInputAnimation;
    // With two cells the hand takes the first, with three the second: the middle is rounded down.
    EXPECT_EQ(placeFor({{0, 0}, {1, 0}}, Tap), placeFor({{0, 0}}, Default));
    EXPECT_EQ(placeFor({{0, 1}, {1, 1}, {2, 2}}, Tap), placeFor({{1, 1}}, Tap));
    EXPECT_EQ(ShapeAt({1, 1}).scale, Vector3(2, 2, 2));
    // Changing the camera moves the cells on the screen, so the hand has to be placed anew on the
    // next tick.
    camera.height *= 2;
    const Vector2 place = PlaceOfHand();
    Frames(1);
    EXPECT_NE(PlaceOfHand(), place) << "The hand stays on its cell if the window changes";
    // A reference, not a copy, so each later check reads the present opacity.
    const float& strength = View().Owner().FindNode("Hand/Look")->Find<Figure>()->tint.a;
    EXPECT_EQ(strength, 1);
    Run(visuals->ShowDialog("Tap", DialogPosition::Top));  // as steps do, after the hand
    Touch();
    // By now the hand has faded and the piece has lost the doubled scale from tapPieceScaleCurve.
    // After 40 more ticks the cooldown is over.
    Frames(20);
    EXPECT_EQ(strength, 0) << "The hand mustn't cover what the player moves";
    EXPECT_EQ(ShapeAt({1, 1}).scale, Vector3(1, 1, 1));
    Frames(40);
    EXPECT_EQ(strength, 1) << "The hand must come back if the player has touched something else";
    // Without cells there is nothing to point at, so the hand is switched off.
    placeFor({}, Swap);
    EXPECT_FALSE(View().Owner().FindNode("Hand")->Active());
}

TEST_F(TutorialViewTest, TheVeilStaysUntilTheTutorialHasEnded) {
    const auto visuals = factory.Create(*facade);
    visuals->Initialize(step);
    const MaskedVeil& veil = *tree.Root().FindBelow<MaskedVeil>(Search::All);
    Run(visuals->ShowHighlightOverlay({}, {}));
    EXPECT_FALSE(veil.Owner().Active());
    float before = 0;
    // The last strength is kept outside the lambda, so a jump between two routines is caught as
    // well as one within a routine.
    const auto runSmoothly = [&](Routine routine, float least) {
        Fiber fiber(std::move(routine), FiberBucket::Manual);
        while (fiber.Step()) {
            Frames(1);
            EXPECT_LT(std::abs(veil.strength - before), 0.3f);
            EXPECT_GE(before = veil.strength, least);
        }
    };
    runSmoothly(visuals->ShowHighlightOverlay({{1, 1}}, {}), 0);
    Frames(2);
    EXPECT_EQ(veil.strength, 1);
    EXPECT_TRUE(shown->Owner().FindBelow<TileMesh>());
    // Hiding between two steps must not let the veil drop below 0.2, so the next step can continue
    // from it without a flash.
    runSmoothly(visuals->HideHighlightOverlay(), 0.2f);
    visuals->Initialize(step);
    runSmoothly(visuals->ShowHighlightOverlay({{2, 2}}, {}), 0.2f);
    // An empty list of cells ends the highlight: it switches the veil off and removes the mesh
    // from the board.
    Run(visuals->ShowHighlightOverlay({}, {}));
    EXPECT_FALSE(veil.Owner().Active() || shown->Owner().FindBelow<TileMesh>());
}

TEST_F(TutorialViewTest, LeavingATutorialCleansUp) {
    // It counts components, so one left behind on a surviving node is noticed too.
    const auto countNodes = [this] {
        return tree.Root().FindAllBelow<Component>(Search::All).size();
    };
    const std::size_t before = countNodes();
    // Each round breaks off one tick later, from 0 to 19, to catch the fade and the swap at
    // different stages.
    for (int frames = 0; frames < 20; ++frames) {
        const auto visuals = factory.Create(*facade);
        // Clearing must also work before anything has been initialised.
        visuals->Clear();
        visuals->Initialize(step);
        Fiber overlay(visuals->ShowHighlightOverlay({{0, 0}}, {}), FiberBucket::Manual);
        visuals->ShowInputAnimation({{0, 0}, {1, 0}}, TutorialInputAnimation::Swap);
        for (int i = 0; i < frames; ++i) {
            overlay.Step();
            Frames(1);
        }
        // The routine is ended before the visuals it belongs to are cleared, so it can't resume on
        // what Clear removes.
        overlay.Terminate();
        visuals->Clear();
        Frames(1);
        EXPECT_EQ(countNodes(), before);
        EXPECT_EQ(ShapeAt({0, 0}).position, Vector3());
        EXPECT_FALSE(shown->Owner().FindBelow<TileMesh>());
    }
}
