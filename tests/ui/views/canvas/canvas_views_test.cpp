/*
 * Opens and closes views on canvases and checks what this does to touches, animations, focus and
 * the views below. The fixture turns a text into a view, Show puts it on the framework's main
 * stack, and Frame runs input, fibers and the tree. Opening animations take their first step
 * within Show, so several tests look at the log or a node straight after it, before a frame has
 * passed. The last test puts views on a stack inside another view, which the main stack doesn't
 * count.
 */
#include "canvas_views.h"

#include "engine/canvas/button.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/image.h"
#include "engine/host/facts.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/toolkit/views/UIView.h"
#include "ui/views/canvas/ViewSwitcher.h"
#include "ui/views/widgets/layout/SafeArea.h"

namespace {
// At 0.05 seconds a frame this takes four frames, and its value is 0.5 after two.
const std::string curve = "curve: { keys: [{ value: 0 }, { time: 0.2, value: 1 }] }";

// Records where its node is on the screen when the view starts to open.
struct Surveyor : Component, IViewAnimation {
    // Runs when opening begins, so it sees the same layout as the view's other opening animations.
    // It ends without waiting for a frame.
    Routine AnimateIn() override {
        Canvas* const canvas = FindTopCanvas(Owner());
        seen = Vector2(canvas->GetCamera()->WorldToScreen(Owner().WorldPosition()));
        co_return;
    }
    Routine AnimateOut() override { co_return; }
    Vector2 seen;
};

}  // namespace

TEST_F(CanvasViewsTest, OnlyTheTopViewTakesTouchesWhileNothingMoves) {
    // The view animates for 2 frames, and until then it takes no touches.
    const std::string button = "Image: {}, Button: {}, Bespoke: { frames: 2 }";
    TestView& low = Show(button, "low");
    const auto touched = [&] {
        Node* const node = pointer.FindTouched({500, 500});
        return node ? node->name : "none";
    };
    EXPECT_EQ(touched(), "none");
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_EQ(touched(), "low");
    canvasViews.inputController.SetInputEnabled(false);
    EXPECT_EQ(touched(), "none");
    canvasViews.inputController.SetInputEnabled(true);
    EXPECT_EQ(touched(), "low");

    TestView& high = Show(button, "high");
    EXPECT_EQ(touched(), "none");  // neither view
    // Closing without animation gives the touches back to the view below at once, with no frame
    // between.
    framework.viewPresentation.CloseAndDestroyView(high, Animate::No);
    EXPECT_EQ(touched(), "low");
    // With DisableViewBlocking, low goes on taking touches while glass opens above it.
    Show(button + ", DisableViewBlocking: {}", "glass");
    EXPECT_EQ(touched(), "low");
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_EQ(touched(), "glass");
    framework.viewPresentation.CloseAndDestroyView(low, Animate::Yes);
    // Late's image is the only one on the top view, and glass below gets no touches, so there's
    // nothing else to find.
    Show("change: {}, children: { Late: { Canvas: { touch: false }, Image: {} } }", "closed");
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_EQ(touched(), "none");  // its template says touch: false
}

TEST_F(CanvasViewsTest, LayoutIsDoneBeforeViewsAnimate) {
    RegisterComponent<Surveyor>("Surveyor");
    for (const Vector2 size : {Vector2{1080, 1920}, {1536, 2048}, {540, 1200}}) {
        screenSize = size;
        const TestView& view = Show(
            "children: { Corner: { place: { left: 0, bottom: 0, width: 0, height: 0 }, Surveyor: "
            "{} } }");
        // The bottom left corner is (0, 0) on the screen, whatever its size. If the view animated
        // before its layout was done, the node would be seen somewhere else.
        EXPECT_LT(Length(view.Owner().FindBelow<Surveyor>()->seen), 0.5f) << size.x;
        Show("Image: {}");
    }
}

TEST_F(CanvasViewsTest, WrittenAnimationsAndThoseOfTheirOwnKindRunSideBySide) {
    // Off is inactive, so neither its Bespoke nor the animation Slow is started. Otherwise the log
    // would have an entry for Off.
    TestView& view = Show(R"(children: {
        Panel: { Image: {} }, Off: { active: false, Bespoke: {}, ViewAnimator: { fadeIn: "Slow" } },
        Slow: { SceneObjectAnimator: { target: "Panel" }, WidgetScalerAnimation: {)" +
                          curve + R"(} },
        In: { ViewAnimator: { fadeIn: "In" }, SceneObjectAnimator: { target: "Panel" }, WidgetScalerAnimation: {)" +
                          curve + R"(} },
        Own: { Bespoke: { frames: 1 } } })");
    const Node& panel = *view.Owner().FindNode("Panel");
    EXPECT_EQ(TakeLog(), "Own.in");
    EXPECT_EQ(panel.scale.x, 0);  // it doesn't appear at full size first
    EXPECT_TRUE(canvasViews.viewAnimationQuerying.AreAnimationsRunning());
    Frame();
    Frame();
    // Show took the step at 0 seconds and the two frames those at 0.05 and 0.1, half of the
    // curve's 0.2.
    EXPECT_EQ(panel.scale.x, 0.5f);
    // Panel is still growing here. Closing doesn't wait for that: the closing animation starts at
    // once.
    framework.viewPresentation.CloseAndDestroyView(view, Animate::Yes);
    EXPECT_EQ(TakeLog(), "Own.out");
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_FALSE(canvasViews.viewAnimationQuerying.AreAnimationsRunning());
    EXPECT_EQ(stack.Count(), 0);
    // The view's camera is gone along with the view.
    EXPECT_TRUE(Camera::AllInOrder().empty());
}

TEST_F(CanvasViewsTest, ViewsWithoutACanvasOrOfTheToolkitAreRefused) {
    Node& plain = tree.CurrentScene().AddChild("Plain");
    // The first view has no Canvas. The second has one, but is a UIView. Neither may leave
    // anything on the stack when it's refused.
    EXPECT_THROW(framework.viewPresentation.ShowView(plain.Add<TestView>()), std::logic_error);
    TestView& other = Create("Image: {}");
    EXPECT_THROW(framework.viewPresentation.ShowView(other.Owner().Add<UIView>()),
                 std::logic_error);
    EXPECT_EQ(stack.Count(), 0);
}

TEST_F(CanvasViewsTest, TouchesAnimateButtons) {
    // A curve with a single key sets its value at once, so a scale of 2 shows that Down has
    // played, and 3 that Up has.
    TestView& view =
        Show(R"(Image: {}, Button: {}, TouchAnimator: { down: "Down", up: "Up" }, children: {
        Mark: {},
        Down: { SceneObjectAnimator: { target: "Mark" }, WidgetScalerAnimation: { curve: { keys: [{ value: 2 }] } } },
        Up: { SceneObjectAnimator: { target: "Mark" }, WidgetScalerAnimation: { curve: { keys: [{ value: 3 }] } } } })");
    const Node& mark = *view.Owner().FindNode("Mark");
    // The view has to finish opening before it takes touches.
    for (int i = 0; i < 3; ++i) Frame();
    input.MovePointer({500, 500});
    input.PressButton(PointerButton::Left);
    Frame();
    EXPECT_EQ(mark.scale.x, 2);
    input.PressButton(PointerButton::Left, false);
    Frame();
    EXPECT_EQ(mark.scale.x, 3);
    view.Owner().Find<TouchAnimator>()->forceDisable = true;
    Press({500, 500});
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_EQ(mark.scale.x, 3);
}

TEST_F(CanvasViewsTest, OpeningAViewForgetsTheButtonForKeys) {
    TestView& view = Show("Image: {}, Button: {}");
    int presses = 0;
    const Connection kept = view.Owner().Find<Button>()->Clicked.Connect([&] { ++presses; });
    // The key goes down in one frame and up in the next. The count starts from 0 each time, so the
    // click made with the pointer isn't included.
    const auto pressReturn = [&] {
        presses = 0;
        for (const bool down : {true, false}) {
            input.PressKey(Key::Return, down);
            Frame();
        }
        return presses;
    };
    for (int i = 0; i < 3; ++i) Frame();
    // A click with the pointer also makes this the button that Return presses.
    Press({500, 500});
    Frame();
    EXPECT_EQ(pressReturn(), 1);
    // The other view is closed as soon as it's open. The first is on top again, but Return no
    // longer reaches its button.
    framework.viewPresentation.CloseAndDestroyView(Show("Image: {}"), Animate::No);
    for (int i = 0; i < 3; ++i) Frame();
    EXPECT_EQ(pressReturn(), 0);
}

// Each view has focus animations of its own. Normally, `exit` plays when another view covers it,
// and `enter` when it's on top again.
TEST_F(CanvasViewsTest, ViewsLoseTheFocusAndRegainIt) {
    // Both animations scale the node Exit, one to 2 and the other to 3, so its scale tells which
    // of them played last.
    const auto text = [](const char* more) {
        return R"(ViewFocusAnimator: { exit: "Exit", enter: "Enter" }, )" + std::string(more) +
               R"( children: {
            Exit: { SceneObjectAnimator: { target: "Exit" }, WidgetScalerAnimation: { curve: { keys: [{ value: 2 }] } } },
            Enter: { SceneObjectAnimator: { target: "Exit" }, WidgetScalerAnimation: { curve: { keys: [{ value: 3 }] } } } })";
    };
    TestView& a = Show(text(""), "a");
    const auto focus = [&](TestView& view) -> std::string {
        float& scale = view.Owner().FindNode("Exit")->scale.x;
        for (int i = 0; i < 3; ++i) Frame();
        // Sets the scale back to 1, so that each call tells only what has played since the one
        // before.
        const float was = std::exchange(scale, 1);
        return was == 2 ? "exit" : was == 3 ? "enter" : "nothing";
    };
    const auto close = [&](TestView& view) {
        framework.viewPresentation.CloseAndDestroyView(view, Animate::No);
    };
    EXPECT_EQ(focus(a), "nothing");
    TestView& silent = Show(text("SuppressViewFocusAnimations: {},"));
    EXPECT_EQ(focus(a), "nothing");
    // The silent view didn't take the focus from a. It's only now, when b opens, that a plays its
    // exit.
    TestView& b = Show(text("ViewFocusAnimationsOnlyWhenTopView: {},"));
    EXPECT_EQ(focus(silent), "nothing");
    EXPECT_EQ(focus(a), "exit");
    TestView& c = Show(text(""));
    EXPECT_EQ(focus(b), "exit");
    TestView& d = Show(text(""));
    close(c);
    EXPECT_EQ(focus(b), "nothing");  // another view is still above it
    close(d);
    EXPECT_EQ(focus(b), "enter");

    // Silences one push and one pop, each the next of its kind: the opening of e and the closing
    // of f. The opening of f, which comes between them, plays as usual, and so does the closing of
    // e.
    canvasViews.viewFocusAnimatorController.DisableNextPushAndPop();
    TestView& e = Show(text(""));
    EXPECT_EQ(focus(b), "nothing");
    TestView& f = Show(text(""));
    EXPECT_EQ(focus(e), "exit");
    close(f);
    EXPECT_EQ(focus(e), "nothing");
    close(e);
    EXPECT_EQ(focus(b), "enter");
}

TEST_F(CanvasViewsTest, ASwitcherKeepsOneViewAtATime) {
    ViewSwitcher switcher(stack);
    TestView &a = Create("Bespoke: {}", "a"), &b = Create("Bespoke: {}", "b");
    // Turns false when the node is destroyed. The reference `a` can't tell, and mustn't be used
    // after that.
    const Ref<Node> first = a.Root();
    Fiber fiber(switcher.Switch(a));
    for (int i = 0; i < 5; ++i) Frame();
    // The old view goes without its closing animation: there's no a.out in the log, and its node
    // is destroyed before Start returns.
    fiber.Start(switcher.Switch(b));
    EXPECT_FALSE(first);
    // b is the current view already, so it isn't opened again and logs nothing more.
    fiber.Start(switcher.Switch(b));
    EXPECT_EQ(stack.TopView(), &b) << "the current view stays";
    EXPECT_EQ(TakeLog(), "a.in a.in b.in");
    // Switching to no view closes the current one within the call, and the routine has nothing
    // left to wait for.
    fiber.Start(switcher.Switch({}));
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_TRUE(fiber.IsTerminated());
}

TEST_F(CanvasViewsTest, TheSafeAreaFollowsTheNotch) {
    TestView& view =
        Show(R"(children: { Both: { SafeArea: {} }, High: { SafeArea: { conformX: false } } })");
    const Node &both = *view.Owner().FindNode("Both"), &high = *view.Owner().FindNode("High");
    // The facts are global, so they're kept here and put back at the end for the tests that
    // follow.
    const HostFacts before = std::exchange(hostFacts, {.width = 1080, .height = 1920});
    // 54 of 1080 and 96 of 1920 are both 5%, which leaves 0.95 of the width and of the height.
    // With conformX off only the height shrinks.
    hostFacts.notch = {54, 96, 0, 0};
    Frame();
    const Rect whole = view.Root().GetRectangle().Local();
    const auto size = [](const Node& node) { return node.GetRectangle().Size(); };
    EXPECT_LT(Length(size(both) - whole.Size() * Vector2(0.95f, 0.95f)), 0.01f);
    EXPECT_LT(Length(size(high) - whole.Size() * Vector2(1, 0.95f)), 0.01f);
    // A share of a width of 0 can't be worked out, so the area stays as it was.
    hostFacts.width = 0;  // minimising the window changes nothing
    Frame();
    EXPECT_LT(Length(size(high) - whole.Size() * Vector2(1, 0.95f)), 0.01f);
    hostFacts = before;
}

// ---------------------------------------------------------------- views inside a view
TEST_F(CanvasViewsTest, ViewsCanContainOtherViews) {
    TestView& outer = Show(
        "children: { Tabs: { ViewStackWidget: { viewLocation: \"Page\" } }, "
        "Page: { place: { left: 100, right: 100, height: 300 } } }");
    Node& page = *outer.Owner().FindNode("Page");
    const auto& widget = *outer.Owner().FindBelow<ViewStackWidget>();
    // The controller has a stack for the widget while outer is shown. Its views go below the node
    // that viewLocation names.
    IViewStack& inside = *canvasViews.viewStackWidgetController.TryGetViewStack(widget);
    TestView& low = Create("Bespoke: { frames: 2 }", "low");
    TestView& high = Create("", "high");
    Fiber fiber(inside.PushView(low, Animate::Yes));
    for (int i = 0; i < 5; ++i) Frame();
    EXPECT_EQ(TakeLog(), "low.in low.in");
    fiber.Start(inside.PushView(high, Animate::No));
    Frame();
    EXPECT_EQ(high.Owner().Parent(), &page);
    // An inner view is fitted to Page and loses its own Canvas, as it's now part of the outer
    // view. Its place among Page's children follows the stack, with the top view last.
    EXPECT_EQ(high.Owner().GetRectangle().Size(), page.GetRectangle().Size());
    EXPECT_FALSE(high.Owner().Find<Canvas>());
    EXPECT_EQ(high.Owner().layer, page.layer);
    EXPECT_LT(low.Owner().Index(), high.Owner().Index());
    inside.MoveViewToTop(low);
    EXPECT_GT(low.Owner().Index(), high.Owner().Index());
    EXPECT_EQ(stack.Count(), 1) << "the main stack isn't affected";

    const auto layer = inside.FindLayer(high);
    EXPECT_TRUE(layer->InputEnabled());
    // The inner layer takes input only while outer is the top view of the main stack. Its own
    // setting can't override that.
    Show("", "above");
    EXPECT_FALSE(layer->InputEnabled());
    layer->SetInputEnabled(true);
    EXPECT_FALSE(layer->InputEnabled());

    stack.RemoveView(outer);
    TestView& late = Create("", "late");
    // With outer off the main stack, the inner one takes no more views. The Manual bucket leaves
    // the step to this line, so the exception reaches the check and not FiberCtrl::Step.
    EXPECT_ANY_THROW(Fiber(inside.PushView(late, Animate::No), FiberBucket::Manual).Step());
    outer.Owner().Destroy();
    Frame();
    // The controller gives up the inner stack when the outer view is destroyed.
    EXPECT_FALSE(canvasViews.viewStackWidgetController.TryGetViewStack(widget));
    CanvasViewAnimation animation(motion.playerFactory);
    // The scene isn't inside a view, so the factory refuses to make a stack on it.
    EXPECT_THROW(WidgetStackFactory(stack, animation).CreateFromRectTransform(tree.CurrentScene()),
                 std::logic_error);
}
