#include "persistence/device/IActivityEvents.h"
#include "story/characters/loading/PlacedPeople.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/cutscenes/stage.h"
#include "story/locations/ILocationSwitcherEvents.h"
#include "story/stage/spinning/SpinningActions.h"
#include "story/stage/spinning/SpinningSystem.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "ui/views/canvas/canvas_views.h"

#include <cmath>

void RegisterSpinningClasses();

namespace {
struct SpinningTest : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        static const bool registered = (RegisterSpinningClasses(), true);
        ASSERT_TRUE(registered);
    }
    SpinningTest() { frameClock.step = 1 / 60.0f; }

    // How far the person is turned away from their initial direction.
    static int HeadingOf(const Node& person) {
        return int(std::lround(person.Children()[1]->rotation.Angles().y));
    }
    void Seconds(float seconds) {
        for (int i = int(std::lround(seconds * 60)); i > 0; --i) Frame();
    }
    // A view over the whole screen, with a button in each lower corner.
    void ShowTurningView() {
        Show(R"(SpinnerControls: { shown: "Left" }, SpinnerEventAnimator: {}, children: {
            Turn: { Image: {}, SpinnerDragArea: { speed: 0.03 } },
            Left: { place: { left: 0, bottom: 0, width: 100, height: 100 }, Image: {},
                    SpinnerButton: { spinningSpeed: 600 } },
            Right: { place: { right: 0, bottom: 0, width: 100, height: 100 }, Image: {},
                     SpinnerButton: { spinningSpeed: -600 } } })");
        Seconds(0.1f);
    }
    void Drag(float by, bool letGo = true) {
        input.MovePointer({500, 900});
        input.PressButton(PointerButton::Left);
        Frame();
        for (int i = 1; i <= 10; ++i) {
            input.MovePointer({500 + by * float(i) / 10, 900});
            Frame();
        }
        if (letGo) input.PressButton(PointerButton::Left, false);
        Frame();
    }

    PlacedPeople people;
    IPlayCutsceneEvents tasks;
    IBackgroundCutsceneControllerEvents background;
    ILocationSwitcherEvents places;
    IChooseCustomizationFlowEvents choices;
    IActivityEvents activity;
    SpinningSystem spinning{
        motion.playerFactory, stack, tasks, background, places, choices, people, activity};
    Node& wrenna = people.Add(tree.CurrentScene(), "Wrenna");
};
}  // namespace

TEST_F(SpinningTest, DraggingTurnsThePersonForAMoment) {
    ShowTurningView();
    Drag(200);
    EXPECT_EQ(HeadingOf(wrenna), 0) << "she can't be turned yet";
    ASSERT_TRUE(spinning.characterSpinnerController.TryCreateSpinnerPivot(wrenna));
    Drag(200);
    const int heading = HeadingOf(wrenna);
    EXPECT_LT(heading, -20);
    Seconds(0.5f);
    EXPECT_LT(HeadingOf(wrenna), heading - 10) << "she goes on turning for a moment";
    Seconds(2.2f);
    EXPECT_EQ(HeadingOf(wrenna), 0);
}

TEST_F(SpinningTest, OnlyATapEndsTheTurnAtOnce) {
    ShowTurningView();
    spinning.characterSpinnerController.TryCreateSpinnerPivot(wrenna);
    Drag(300);
    Seconds(1);
    EXPECT_NE(HeadingOf(wrenna), 0);
    Press({500, 900});
    Seconds(0.6f);
    EXPECT_EQ(HeadingOf(wrenna), 0);
}

TEST_F(SpinningTest, ButtonsTurnThePersonWhileHeld) {
    ShowTurningView();
    Node& button = *stack.TopView()->Root().FindNodes("Left").at(0);
    EXPECT_FALSE(button.ActiveSelf());
    spinning.characterSpinnerController.TryCreateSpinnerPivot(wrenna);
    EXPECT_TRUE(button.ActiveSelf());
    input.MovePointer({50, 50});
    input.PressButton(PointerButton::Left);
    Seconds(0.5f);
    EXPECT_GT(HeadingOf(wrenna), 20);
    input.PressButton(PointerButton::Left, false);
    Seconds(3);
    EXPECT_EQ(HeadingOf(wrenna), 0);
    Press({50, 50});
    Seconds(1);
    EXPECT_GT(HeadingOf(wrenna), 30) << "a tap is a short hold";
    Press({50, 50});
    input.MovePointer({screenSize.x - 50, 50});
    input.PressButton(PointerButton::Left);
    Seconds(1);
    EXPECT_LT(HeadingOf(wrenna), 0) << "the other button takes over";
}

// Also works in scenes, where the skip button is in front of everything else.
TEST_F(SpinningTest, ViewsAnimateWhileThePersonTurns) {
    struct SkipButton : TestView, IOverlayView {};
    Node& view = Show(R"(SpinnerEventAnimator: { started: "Fade", ended: "Return" }, children: {
        Turn: { Image: {}, SpinnerDragArea: { speed: 0.03 } }, Arrows: {},
        Fade: { SceneObjectAnimator: { target: "Arrows" }, WidgetScalerAnimation: { curve: { keys: [{ value: 2 }] } } },
        Return: { SceneObjectAnimator: { target: "Arrows" }, WidgetScalerAnimation: { curve: { keys: [{ value: 3 }] } } } })")
                     .Owner();
    framework.viewPresentation.ShowView(
        Create("DisableViewBlocking: {}").Owner().Add<SkipButton>());
    Seconds(0.1f);
    spinning.characterSpinnerController.TryCreateSpinnerPivot(wrenna);
    const Node& arrows = *view.FindNode("Arrows");
    Drag(200);
    EXPECT_EQ(arrows.scale.x, 2);
    Seconds(3);
    EXPECT_EQ(arrows.scale.x, 3);
}

// If the view closes or the window loses the focus during a drag, that counts as letting go.
TEST_F(SpinningTest, TurningEndsWithTheViewOrTheWindow) {
    for (const bool isViewGone : {true, false}) {
        ShowTurningView();
        auto* const pivot = spinning.characterSpinnerController.TryCreateSpinnerPivot(wrenna);
        Drag(200, false);
        if (isViewGone)
            stack.TopView()->Root().Call("CloseAtOnce");
        else
            activity.FocusChanged.Raise(false);
        input.PressButton(PointerButton::Left, false);
        Seconds(3.5f);
        EXPECT_EQ(HeadingOf(wrenna), 0) << isViewGone;
        spinning.characterSpinnerController.RemoveSpinnerPivot(pivot);
    }
}

TEST_F(SpinningTest, SpinningStartsFromTheCurrentAngle) {
    Node& hobbe = people.Add(tree.CurrentScene(), "Hobbe", 90);
    ShowTurningView();
    spinning.characterSpinnerController.TryCreateSpinnerPivot(hobbe);
    Drag(200);
    Seconds(3);
    EXPECT_EQ(HeadingOf(hobbe), 90);
    Drag(2);
    EXPECT_NEAR(HeadingOf(hobbe), 90, 3);
}

TEST_F(SpinningTest, OnlyOutermostPivotsListen) {
    auto& controller = spinning.characterSpinnerController;
    auto* const first = controller.TryCreateSpinnerPivot(wrenna);
    EXPECT_EQ(spinning.registry.Controllers().size(), 1u);
    auto* const second = controller.TryCreateSpinnerPivot(wrenna);
    EXPECT_EQ(spinning.registry.Controllers().size(), 0u) << "two pivots on one body";
    controller.RemoveSpinnerPivot(second);
    EXPECT_EQ(spinning.registry.Controllers().size(), 1u);
    controller.RemoveSpinnerPivot(first);
    EXPECT_TRUE(spinning.registry.IsEmpty());
    EXPECT_FALSE(controller.TryCreateSpinnerPivot(tree.CurrentScene().AddChild("Chair")));
    CharacterSpinnerPivot pivot(wrenna);
    spinning.registry.Add(pivot);
    EXPECT_THROW(spinning.registry.Add(pivot), std::logic_error);
    spinning.registry.Remove(pivot);
}

TEST_F(SpinningTest, ScenesTurnPeopleAndRestoreTheirAngle) {
    SceneStage stage;
    EnableCharacterSpinningLogic enable(people, spinning.characterSpinnerController);
    SetSpinnerPivotRotationLogic rotate(spinning.registry);
    stage.system.logicRegistry.Register(enable);
    stage.system.logicRegistry.Register(rotate);
    const auto scene = stage.Scene(
        R"({ groups: [{ actions: [{ _type_: "EnableCharacterSpinning", id: "Wrenna" },
             { _type_: "SetSpinnerPivotRotation", rotation: 45 }] }] })");
    scene->ManualCleanup = true;
    const Fiber player(scene->Run());
    Frame();
    EXPECT_EQ(HeadingOf(wrenna), 45);
    ShowTurningView();
    Drag(200);
    Seconds(3);
    EXPECT_EQ(HeadingOf(wrenna), 45) << "she turns back to where the scene has turned her";
    background.WillStart.Raise(*scene);
    EXPECT_EQ(HeadingOf(wrenna), 0);
    scene->Cleanup();
    EXPECT_TRUE(spinning.registry.IsEmpty());
}

TEST_F(SpinningTest, StoryChoicesLetThePlayerTurnThePerson) {
    people.Add(tree.CurrentScene(), "Hobbe");
    const SharedCustomizable hair = TestCustomizable::Make("HobbeHair", {});
    choices.FlowStarted.Raise(hair, OpenedBy::Player);
    EXPECT_TRUE(spinning.registry.IsEmpty());
    choices.FlowStarted.Raise(hair, OpenedBy::Story);
    ASSERT_EQ(spinning.registry.Controllers().size(), 1u);
    EXPECT_EQ(spinning.registry.Controllers()[0]->Pivot().Transform()->Parent()->name, "Hobbe");
    choices.FlowEnded.Raise(hair, OpenedBy::Story);
    EXPECT_TRUE(spinning.registry.IsEmpty());
}
