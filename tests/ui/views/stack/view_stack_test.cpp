/*
 * Checks how the view stack shows, sorts, closes and destroys views, and what it tells its
 * listeners meanwhile. ShowView leads through PlainLayerCreator to a PlainLayer, whose animations
 * write to the same log as the fixture's listeners, and many tests compare that log with the
 * expected order. An animation without steps ends within the call that starts it, while one with
 * steps goes on with each Frame. The last tests cover the routines that show a view until an
 * answer comes or another routine ends.
 */
#include "engine/draw/cameras/camera.h"
#include "engine/node/node_tree.h"
#include "foundation/call_log.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "ui/views/stack/IAwaitsAnswer.h"
#include "ui/views/stack/ShowUntil.h"
#include "ui/views/stack/ViewFrameworkSystem.h"
#include "ui/views/stack/ViewMarkers.h"

#include <gtest/gtest.h>

namespace {
struct PlainView : Component, IView {
    Node& Root() override { return Owner(); }
    int steps = 0;  // frames that its animations take
    // Runs after each step of an animation, so a test can act from within it, for instance close
    // the view.
    std::function<void()> inStep = [] {};
};
struct Overlay : PlainView, IOverlayView {};
// Others have to wait for this view until works is cleared, since it then awaits the player
// instead.
struct WorkingView : PlainView, IAwaitsAnswer {
    bool AwaitsAnswer() const override { return !works; }
    bool works = true;
};
// An IView that isn't a PlainView, so PlainLayerCreator returns null for it and no layer can be
// made.
struct Unsupported : Component, IView {
    Node& Root() override { return Owner(); }
};

// Records what happens to it.
struct PlainLayer : IViewLayer, IViewCamera {
    PlainLayer(PlainView& view, Camera& camera) : view(view), camera(camera) {}

    // The layer is its own camera. The method is const but returns a pointer to non-const, hence
    // the cast.
    IViewCamera* GetCamera() const override { return const_cast<PlainLayer*>(this); }
    Camera* VellumCamera() const override { return camera.Get(); }
    Ref<IView> GetView() const override { return Ref<IView>(view); }
    bool InputEnabled() const override { return input; }
    void SetInputEnabled(bool enabled) override { input = enabled; }
    // A view that is already destroyed blocks nothing.
    bool BlocksInput() const override { return view && !view->Owner().Find<DisableViewBlocking>(); }
    void SetSortingOrder(int) override {}
    Routine AnimateIn() override { return Animate("in"); }
    Routine AnimateOut() override { return Animate("out"); }
    void Destroy() override {
        AddToLog("destroyed");
        if (camera) camera->Owner().Destroy();
    }

    // The text is taken by value, as the coroutine goes on after the call that passed it has
    // returned.
    Routine Animate(std::string way) {
        // Registered before the first step, so "/in" or "/out" is logged even if the animation is
        // cut short.
        co_yield OnExit([way] { AddToLog("/" + way); });
        AddToLog(way);
        // The number of steps is read once, at the start, when the view must still exist. With 0
        // there is no wait, and the log gets "in /in" in one go.
        for (int i = view->steps; i > 0; --i) {
            co_yield NextStep;
            if (view) view->inStep();
        }
    }

    // Refs and not owners: the view or the camera may be destroyed before the layer, so they are
    // tested before use.
    Ref<PlainView> view;
    Ref<Camera> camera;
    bool input = true;
};

struct PlainLayerCreator : IViewLayerCreator {
    std::shared_ptr<IViewLayer> TryCreateFromSupportedView(IView& view) override {
        auto* const plain = dynamic_cast<PlainView*>(&view);
        if (!plain) return nullptr;
        Node& scene = NodeTree::Current().CurrentScene();
        return std::make_shared<PlainLayer>(*plain, scene.AddChild("Camera").Add<Camera>());
    }
};

struct ViewStackTest : testing::Test {
    ViewStackTest() {
        frameClock.step = 0.02f;
        system.viewLayerFactory.RegisterCreator(std::make_unique<PlainLayerCreator>());
        // The listener keeps its own copy of the text, because it outlives this call.
        const auto tell = [](Event<IView&>& event, std::string what) {
            return event.Connect([what](IView& view) { AddToLog(what + ":" + view.Root().name); });
        };
        connections[0] = tell(events.ViewWillShow, "WillShow");
        connections[1] = tell(events.ViewDidShow, "DidShow");
        connections[2] = tell(events.ViewWillHide, "WillHide");
        connections[3] = tell(events.ViewDidHide, "DidHide");
        connections[4] = events.StackChanged.Connect([this](IViewStack&) { AddToLog(Names()); });
        // The log is shared, so each test starts by throwing away what an earlier one left.
        TakeLog();
    }

    template <class T = PlainView> T& AddView(std::string name, int steps = 0) {
        T& view = tree.CurrentScene().AddChild(std::move(name)).Add<T>();
        view.steps = steps;
        return view;
    }

    // The views, lowest first: "[A B]".
    std::string Names() const {
        std::string names;
        for (IView& view : stack.Views()) names += (names.empty() ? "" : " ") + view.Root().name;
        return "[" + names + "]";
    }

    // Steps the routine to its end within the call, without any Frame. What it throws reaches the
    // caller, which the test of wrong calls relies on.
    static void Run(Routine routine) {
        Fiber(std::move(routine), FiberBucket::Manual).StepUntilTerminated();
    }

    // Step returns true while the fiber still has work, so a single step tells whether a view is
    // animating.
    bool IsWaiting() {
        return Fiber(presentation.WaitForAnimatingViews(), FiberBucket::Manual).Step();
    }

    void Frame() {
        FiberCtrl::Step();
        // Comes after the fibers have stepped, so an animation may destroy its own view while it
        // runs.
        tree.DeleteDestroyed();
    }

    NodeTree tree;
    // The references below point into this object, so it has to be declared before them.
    ViewFrameworkSystem system;
    ViewStack& stack = system.baseViewStack;
    IViewStackEvents& events = system.viewStackEvents;
    IViewPresentation& presentation = system.viewPresentation;
    Connection connections[5];
};
}  // namespace

TEST_F(ViewStackTest, EventsSortingAndAnimationsHaveTheirOrder) {
    PlainView &a = AddView("A", 1), &b = AddView("B");
    presentation.ShowView(a);
    // With one step, the call returns in the middle of the opening. StackChanged comes before
    // ViewWillShow.
    EXPECT_EQ(TakeLog(), "[A] WillShow:A in");
    EXPECT_TRUE(IsWaiting());
    Frame();
    EXPECT_EQ(TakeLog(), "/in DidShow:A");
    EXPECT_FALSE(IsWaiting());
    presentation.ShowView(b);
    EXPECT_EQ(TakeLog(), "[A B] WillShow:B in /in DidShow:B");
    presentation.CloseAndDestroyView(a, Animate::Yes);
    EXPECT_EQ(TakeLog(), "WillHide:A out");
    Frame();
    // On closing, StackChanged comes after ViewDidHide, and the layer is destroyed last.
    EXPECT_EQ(TakeLog(), "/out DidHide:A [B] destroyed");
    const Ref<Node> root = b.Root();
    presentation.CloseAndDestroyView(b, Animate::No);
    EXPECT_EQ(TakeLog(), "WillHide:B DidHide:B [] destroyed");
    EXPECT_FALSE(root);
    EXPECT_EQ(stack.TopView(), nullptr);
    // The newest event comes first. The 26 characters are 13 for the first line, 1 for the break
    // and 12 for the name of the event before it.
    EXPECT_EQ(system.viewFrameworkDebug.GetViewEvents().substr(0, 26),
              "ViewDidHide:B\nViewWillHide");
}

TEST_F(ViewStackTest, AllWaitForTheForemostViewUntilItAwaitsThePlayer) {
    const auto push = [this](PlainView& view) { Run(stack.PushView(view, Animate::No)); };
    push(AddView("Plain"));
    EXPECT_EQ(RunningWork::First(), "");
    auto& working = AddView<WorkingView>("Working");
    push(working);
    push(AddView<Overlay>("Curtain"));
    auto& lesson = AddView("Lesson");
    lesson.Root().Add<DisableViewBlocking>();
    push(lesson);
    // The overlay and the view with DisableViewBlocking lie above Working but are passed over in
    // the search for the foremost view.
    EXPECT_EQ(stack.ForemostView(), &working);
    EXPECT_EQ(RunningWork::First(), "the foremost view");
    working.works = false;
    EXPECT_EQ(RunningWork::First(), "");
    working.works = true;
    working.Root().Add<ViewIsPreview>();
    EXPECT_EQ(RunningWork::First(), "") << "nothing will happen in it";
}

TEST_F(ViewStackTest, OverlaysStayAboveOrdinaryViews) {
    Run(stack.PushView(AddView<Overlay>("Low"), Animate::No));
    Run(stack.PushView(AddView<Overlay>("High"), Animate::No));
    TakeLog();
    Run(stack.PushView(AddView("View"), Animate::No));
    // The new view goes on top first, and High is raised over it after ViewWillShow, so
    // StackChanged comes twice. Low stays where it was.
    EXPECT_EQ(TakeLog(), "[Low High View] WillShow:View [Low View High] DidShow:View");
    Run(stack.InsertViewAtBottom(AddView("Ground"), Animate::Yes));
    // The routine has run to its end, yet a view inserted at the bottom isn't reported by
    // ViewDidShow.
    EXPECT_EQ(TakeLog(), "[Ground Low View High] WillShow:Ground in /in");
    EXPECT_EQ(stack.ViewsFromTop()[1]->Root().name, "View");
}

TEST_F(ViewStackTest, WrongCallsAreErrorsAndChangeNothing) {
    PlainView &a = AddView("A", 5), &b = AddView("B");
    Unsupported& other = tree.CurrentScene().AddChild("Other").Add<Unsupported>();
    presentation.ShowView(a);
    TakeLog();
    const struct {
        std::function<void()> call;
        const char* problem;
    } cases[] = {
        {[&] { Run(stack.PushView(a, Animate::No)); },
         "View 'PlainView' has already been added to view stack"},
        {[&] { Run(stack.PopView(b, Animate::No)); },
         "View 'PlainView' cannot be popped, as it doesn't exist in view stack"},
        {[&] { presentation.ShowView(other); },
         "Cannot create layer from view Other. No creator supports that object hierarchy."},
        {[&] {
             // The first pop is allowed and removes a; the loop's next step over the changed stack
             // then throws. This case has to be the last, since the first one needs a on the
             // stack.
             for (IView& view : stack.Views()) Run(stack.PopView(view, Animate::No));
         },
         "The view stack was changed during a loop over its views"},
    };
    for (const auto& [call, problem] : cases) {
        try {
            call();
            ADD_FAILURE() << problem;
        } catch (const std::logic_error& error) {
            EXPECT_STREQ(error.what(), problem);
        }
    }
    Frame();
    EXPECT_EQ(stack.Count(), 0);
}

// A view may be closed while it's still opening or closing, even from within its own animation.
TEST_F(ViewStackTest, ViewsMayBeClosedWhileTheyMove) {
    const auto close = [&](PlainView& view, Animate animate) {
        // The view is held by reference, so it must still exist when the returned function runs.
        return [&view, animate, this] { presentation.CloseAndDestroyView(view, animate); };
    };
    const struct {
        const char* name;
        std::function<void(PlainView&)> happens;
        // No case expects "DidShow:V", as each closes the view before its opening is complete.
        const char* heard;
    } cases[] = {
        {"while it opens",
         [&](PlainView& view) {
             presentation.ShowView(view);
             // The opening is brought to its "/in" before ViewWillHide is raised, without waiting
             // for its two steps.
             presentation.CloseAndDestroyView(view, Animate::Yes);
         },
         "[V] WillShow:V in /in WillHide:V out /out DidHide:V [] destroyed"},
        {"by itself, while it opens",
         [&](PlainView& view) {
             presentation.ShowView(view);
             // Early enough after ShowView, as the animation first calls this after its first
             // wait.
             view.inStep = close(view, Animate::No);
             Frame();
         },
         "[V] WillShow:V in /in WillHide:V DidHide:V [] destroyed"},
        {"again while it closes",
         [&](PlainView& view) {
             presentation.ShowView(view);
             presentation.CloseAndDestroyView(view, Animate::Yes);
             // The second close doesn't start anew: ViewWillHide and "out" are heard once.
             presentation.CloseAndDestroyView(view, Animate::Yes);
         },
         "[V] WillShow:V in /in WillHide:V out /out DidHide:V [] destroyed"},
        {"at once while it closes",
         [&](PlainView& view) {
             presentation.ShowView(view);
             presentation.CloseAndDestroyView(view, Animate::Yes);
             // Without animation the running close is ended at once, so the stack is empty before
             // the next frame.
             presentation.CloseAndDestroyView(view, Animate::No);
             EXPECT_EQ(stack.Count(), 0);
         },
         "[V] WillShow:V in /in WillHide:V out /out DidHide:V [] destroyed"},
        {"by a listener of ViewWillShow",
         [&](PlainView& view) {
             // The connection ends with this case, or its listener would act on a view that is
             // gone. The close comes before the animation has begun, so "in" is never logged.
             const Connection will = events.ViewWillShow.Connect(
                 [&](IView&) { presentation.CloseAndDestroyView(view, Animate::No); });
             presentation.ShowView(view);
         },
         "[V] WillShow:V WillHide:V DidHide:V [] destroyed"},
        {"by a listener of ViewDidHide",
         [&](PlainView& view) {
             // Closing from ViewDidHide must not begin a second close, so the event is heard once.
             const Connection did = events.ViewDidHide.Connect(
                 [&](IView&) { presentation.CloseAndDestroyView(view, Animate::No); });
             presentation.ShowView(view);
             presentation.CloseAndDestroyView(view, Animate::No);
         },
         "[V] WillShow:V in /in WillHide:V DidHide:V [] destroyed"},
        {"by popping it on another fiber",
         [&](PlainView& view) {
             presentation.ShowView(view);
             // PopView leaves the view's node alone, so the case destroys it itself. The opening
             // belongs to another fiber and is still unfinished then, so its "/in" comes last.
             Run(stack.PopView(view, Animate::No));
             view.Root().Destroy();
         },
         "[V] WillShow:V in WillHide:V DidHide:V [] destroyed /in"},
    };
    for (const auto& c : cases) {
        PlainView& view = AddView("V", 2);
        const Ref<Node> root = view.Root();
        c.happens(view);
        // Four frames are enough for two steps in and two out.
        for (int i = 0; i < 4; ++i) Frame();
        EXPECT_EQ(TakeLog(), c.heard) << c.name;
        EXPECT_FALSE(IsWaiting()) << c.name;
        EXPECT_FALSE(root) << c.name;
    }
}

TEST_F(ViewStackTest, FailedViewsAreNotWaitedFor) {
    PlainView& view = AddView("V", 5);
    presentation.ShowView(view);
    EXPECT_THROW(presentation.ShowView(view), std::logic_error);  // it's already there
    // No frame has passed since the opening began its five steps, yet after the failed call
    // nothing may be left to wait for. The view itself stays on the stack.
    EXPECT_FALSE(IsWaiting());
    EXPECT_EQ(stack.TopView(), &view);
    presentation.CloseAndDestroyView(view, Animate::Yes);
    // The running close is finished first, so the view no longer exists.
    EXPECT_THROW(presentation.ShowView(view), std::logic_error);
    EXPECT_FALSE(IsWaiting());
    EXPECT_EQ(stack.Count(), 0);
}

TEST_F(ViewStackTest, OnlyTheTopmostBlockingViewTakesInputFromThoseBelow) {
    // Lowest view first. b blocks input and o doesn't; B and O always keep their own.
    const struct {
        // In "Obob" the top b takes the input from the o and the b below it, while O keeps its
        // own: "1001". In "bbo" the o on top lets input through to the upper b, which stops it:
        // "011".
        const char *views, *input;
    } cases[] = {{"o", "1"},     {"oo", "11"},     {"bo", "11"}, {"obo", "011"},
                 {"bbo", "011"}, {"Obob", "1001"}, {"Bb", "11"}, {"bb", "01"}};
    for (const auto& c : cases) {
        for (const char kind : std::string_view(c.views)) {
            PlainView& view = AddView("V");
            if (kind == 'o' || kind == 'O') view.Root().Add<DisableViewBlocking>();
            if (kind == 'B' || kind == 'O') view.Root().Add<ViewInputAlwaysActive>();
            Run(stack.PushView(view, Animate::No));
        }
        std::string input;
        for (int i = 0; i < stack.Count(); ++i)
            input += stack.GetLayerAt(i).InputEnabled() ? '1' : '0';
        EXPECT_EQ(input, c.input) << c.views;
        // Unlike a loop over Views, this one may change the stack. It leaves an empty stack for
        // the next case.
        for (const Ref<IView>& view : stack.ViewsFromTop())
            presentation.CloseAndDestroyView(*view, Animate::No);
    }
}

TEST_F(ViewStackTest, EachViewHasAPlaceALayerAndAnOrderOfItsOwn) {
    for (int i = 0; i < 13; ++i) Run(stack.PushView(AddView("V"), Animate::No));
    for (int i = 0; i < 13; ++i) {
        Camera& camera = *stack.GetLayerAt(i).GetCamera()->VellumCamera();
        // The twelfth view gets 31, the highest bit of a 32-bit mask, and the thirteenth has to
        // share it.
        const int number = std::min(20 + i, 31);
        EXPECT_EQ(camera.order, number);
        EXPECT_EQ(camera.layers, 1u << number);
        const Node& root = stack.GetLayerAt(i).GetView()->Root();
        EXPECT_EQ(root.layer, number);
        // The views stand 2000 apart in z, each 500 beyond its camera: for i = 3 the camera is at
        // 6000 and the view at 6500.
        EXPECT_EQ(camera.Owner().WorldPosition(), Vector3(-10000, 0, float(i) * 2000));
        EXPECT_EQ(root.WorldPosition(), Vector3(-10000, 0, float(i) * 2000 + 500));
    }
    // Places 11 and 12 both have order 31, so the number can't tell which comes later. After the
    // move the list of cameras still has to follow the stack.
    stack.MoveViewToTop(*stack.GetLayerAt(11).GetView());
    EXPECT_EQ(Camera::AllInOrder().back(), stack.GetLayerAt(12).GetCamera()->VellumCamera());
    EXPECT_EQ(Camera::AllInOrder()[11], stack.GetLayerAt(11).GetCamera()->VellumCamera());
}

TEST_F(ViewStackTest, TheLowestCameraOfTheScenesIsTheBase) {
    BaseViewCameraCollection cameras;
    const BaseViewCameraController controller(cameras);
    const auto changed =
        cameras.TopCameraChanged.Connect([](BaseViewCamera* before, BaseViewCamera* now) {
            AddToLog((before ? before->Owner().name : "none") + ">" +
                     (now ? now->Owner().name : "none"));
        });
    const auto add = [&](const char* name, int order) -> Node& {
        Node& node = tree.CurrentScene().AddChild(name);
        // Set before BaseViewCamera is added, so that the choice of the base already sees the
        // right order.
        node.Add<Camera>().order = order;
        node.Add<BaseViewCamera>();
        return node;
    };
    Node &high = add("high", 3), &low = add("low", 1);
    add("middle", 2);
    // Adding middle changes nothing, as its order 2 is above low's 1.
    EXPECT_EQ(TakeLog(), "none>high high>low");
    low.SetActive(false);
    high.Destroy();
    // Without low, middle with 2 already comes before high with 3, so the loss of high isn't
    // reported.
    EXPECT_EQ(TakeLog(), "low>middle");
}

// ---------------------------------------------------------------- shown until answered
namespace {
struct Question : PlainView {
    Event<> Yes, No;
};

Routine StayForAStep() {
    AddToLog("stays");
    co_yield NextStep;
}
}  // namespace

TEST_F(ViewStackTest, AQuestionEndsWithItsAnswerOrWithItsView) {
    const struct {
        const char* name;
        // The view is still opening after 1 frame and fully open after 5.
        int frames;  // before it happens; opening takes three
        // A plain function pointer can't capture anything, so the test, the question and the fiber
        // are passed in.
        void (*happens)(ViewStackTest&, Question&, Fiber&);
        const char* answer;
    } cases[] = {
        {"answered", 5, [](auto&, auto& question, auto&) { question.No.Raise(); }, "no"},
        {"answered while it opens", 1, [](auto&, auto& question, auto&) { question.Yes.Raise(); },
         "yes"},
        {"answered twice", 5,
         [](auto&, auto& question, auto&) {
             question.Yes.Raise();
             // The first answer counts, and this one must not replace it.
             question.No.Raise();
         },
         "yes"},
        {"closed", 5,
         [](auto& test, auto& question, auto&) {
             test.presentation.CloseAndDestroyView(question, Animate::Yes);
         },
         "none"},
        {"closed while it opens", 1,
         [](auto& test, auto& question, auto&) {
             test.presentation.CloseAndDestroyView(question, Animate::No);
         },
         "none"},
        {"destroyed", 5, [](auto&, auto& question, auto&) { question.Root().Destroy(); }, "none"},
        {"ended", 5, [](auto&, auto&, auto& fiber) { fiber.Terminate(); }, "none"},
        {"ended while it opens", 1, [](auto&, auto&, auto& fiber) { fiber.Terminate(); }, "none"},
    };
    // Both overloads have to behave alike, the one for the stack and the one for the presentation.
    for (const bool onStack : {true, false})
        for (const auto& one : cases) {
            SCOPED_TRACE(std::string(one.name) + (onStack ? " on a stack" : ""));
            auto& question = AddView<Question>("Question", 3);
            const Ref<Node> root = question.Root();
            const ViewAnswer<std::string> answer{{question.Yes, "yes"}, {question.No, "no"}};
            Fiber fiber(onStack ? ShowUntil(stack, question, answer)
                                : ShowUntil(presentation, question, answer));
            for (int i = 0; i < one.frames; ++i) Frame();
            // Makes sure that the view is still shown and the routine still running when the case
            // acts, or the checks below would prove nothing.
            ASSERT_EQ(stack.TopView(), &question);
            ASSERT_FALSE(fiber.IsTerminated());
            one.happens(*this, question, fiber);
            // More than the three steps of an opening and the three of a closing together.
            for (int i = 0; i < 10; ++i) Frame();
            EXPECT_TRUE(fiber.IsTerminated());
            // However it ended, even by Terminate, the routine must leave no view behind.
            EXPECT_FALSE(root);
            EXPECT_EQ(stack.TopView(), nullptr);
            EXPECT_EQ(answer.ValueOr("none"), one.answer);
        }
}

TEST_F(ViewStackTest, AViewStaysAsLongAsItsRoutine) {
    // Just the opening is set to Animate::No, so the log has no "in" but does have "out /out".
    Run(ShowDuring(stack, AddView("A"), StayForAStep(), {.in = Animate::No}));
    EXPECT_EQ(TakeLog(),
              "[A] WillShow:A DidShow:A stays WillHide:A out /out DidHide:A [] destroyed");
    const Ref<IView> takenOff = AddView("B");  // taken off the stack, but not destroyed
    // The condition never holds, so the routine can end here just because its view has left the
    // stack. It then destroys the view, which RemoveView has left alive.
    Fiber fiber(ShowUntil(stack, takenOff, [] { return false; }));
    stack.RemoveView(*takenOff);
    Frame();
    EXPECT_FALSE(takenOff);
}
