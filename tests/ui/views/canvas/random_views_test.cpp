/*
 * Plays 4000 random steps on the view stack with a fixed seed: opening, closing, popping,
 * reordering, pressing and letting frames pass. Listeners check that the events of a view come in
 * rising order, and sometimes open or close views themselves while an event is being raised. At
 * the end the listeners stop interfering, the remaining views are closed, and the stack, cameras,
 * animations, scene and recorded failures must show nothing left over.
 */
#include "../../../engine/node/failures.h"
#include "canvas_views.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/views/stack/ViewMarkers.h"

#include <random>
#include <set>

namespace {
// A dialog with all kinds of animations. Some dialogs close themselves while they move.
std::string Dialog(int kind) {
    const std::string scale =
        "WidgetScalerAnimation: { curve: { keys: [{ value: 0 }, { time: 0.1, value: 1 }] } }";
    const std::string colour =
        "WidgetColorAnimation: { colour: \"00000000\", curve: { keys: [{ value: 0 }, { time: 0.2, "
        "value: 1 }] } }";
    // The button uses the first two calls alone. The timer in Own closes the dialog for kinds
    // whose remainder by 5 is 0 or 1: kind 6 calls Close, kind 5 CloseAtOnce, and kind 7 does
    // Nothing.
    const char* const calls[] = {"Close", "CloseAtOnce", "Nothing"};
    return R"(ViewFocusAnimator: { exit: "Out", enter: "In" }, Group: {},
        TouchAnimator: { down: "Out", up: "In" }, Bespoke: { frames: )" +
           std::to_string(kind % 4) + R"( },
        children: {
            Close: { place: { height: 600 }, Image: {}, Button: { click: ")" +
           calls[kind % 2] + R"(" } },
            In: { ViewAnimator: { fadeIn: "In", fadeOut: "Out" }, SceneObjectAnimator: { target: "Close" }, )" +
           scale + R"( },
            Out: { SceneObjectAnimator: { target: "." }, )" +
           colour + R"( },
            Own: { ViewAnimator: { fadeIn: "Own", fadeOut: "Own" }, SceneObjectAnimator: {},
                   WaitInvoker: { duration: 0.1, call: ")" +
           calls[kind % 5 < 2 ? kind % 2 : 2] + R"(" } },
        })";
}

// Closes a view as flows do, on a fiber of its own.
Routine PopAndDestroy(ViewStack* stack, Ref<IView> view) {
    // Other steps may destroy the view while the pop is being awaited, so the reference is tested
    // again before its root is used.
    co_yield stack->PopView(view, Animate::Yes);
    if (view) view->Root().Destroy();
}
}  // namespace

// Also checks the order in which the events of each view are raised.
TEST_F(CanvasViewsTest, RandomOpeningsClosingsAndPressesLeaveNothingBehind) {
    RecordedFailures failures;
    // The standard fixes the numbers this generator gives for a seed, so a failing sequence can be
    // repeated. Taking the remainder keeps that true, whereas the standard distributions may
    // differ between libraries.
    std::mt19937 random(7);
    // The count must be above zero because it is a divisor; this is why an empty stack is tested
    // before a layer is picked.
    const auto upTo = [&](int count) { return int(random() % unsigned(count)); };
    IViewPresentation& presentation = framework.viewPresentation;

    bool isOver = false;

    // The number of each view's latest event, which must always rise. Views that a flow pops are
    // exempt, because then two routines may raise events at the same time.
    std::map<std::uint64_t, int> stages;
    std::set<std::uint64_t> popped;
    // Declared after the containers that the listeners refer to, so it is destroyed before them.
    std::vector<Connection> kept;
    const auto follow = [&](Event<IView&>& event, int stage) {
        // The stage is captured by value, since the parameter is gone when the event is raised. A
        // view that wasn't seen before starts from 0. The new stage is stored before the listener
        // closes anything, because closing can raise the next event of the same view inside this
        // call. Stages may be skipped, such as 1 to 3, but not repeated.
        kept.push_back(event.Connect([&, stage](IView& view) {
            const std::uint64_t number = view.Root().Number();
            const int before = std::exchange(stages[number], stage);
            if (!popped.contains(number)) EXPECT_GT(stage, before);
            if (isOver) return;  // before that, listeners also open and close views
            if (upTo(20) == 0) presentation.CloseAndDestroyView(view, Animate(upTo(2)));
            if (upTo(40) == 0) Show(Dialog(upTo(30)));
        }));
    };
    follow(framework.viewStackEvents.ViewWillShow, 1);
    follow(framework.viewStackEvents.ViewDidShow, 2);
    follow(framework.viewStackEvents.ViewWillHide, 3);
    follow(framework.viewStackEvents.ViewDidHide, 4);

    kept.push_back(framework.viewStackEvents.StackChanged.Connect([&](IViewStack& changed) {
        IView* const top = changed.TopView();
        if (top && !isOver && upTo(40) == 0)
            presentation.CloseAndDestroyView(*top, Animate(upTo(2)));
    }));

    const auto any = [&]() -> Ref<IView> {
        return stack.Count() ? stack.GetLayerAt(upTo(stack.Count())).GetView() : Ref<IView>();
    };
    for (int i = 0; i < 4000; ++i) {
        const Ref<IView> view = any();
        // Cases 7 and 8 both fall to the default, so about two turns in nine let a frame pass and
        // several calls often hit the same frame.
        switch (upTo(9)) {
            case 0:
                if (stack.Count() < 15) Show(Dialog(upTo(30)));
                break;
            case 1:
                if (view) presentation.CloseAndDestroyView(*view, Animate::Yes);
                break;
            case 2:
                if (view) presentation.CloseAndDestroyView(*view, Animate::No);
                break;
            case 3:
                if (view) stack.MoveViewToTop(*view);
                break;
            case 4: Press({float(upTo(1080)), float(upTo(1920))}); break;
            case 5: canvasViews.inputController.SetInputEnabled(upTo(3) != 0); break;
            case 6:
                if (!view) break;
                // Noted before the fiber starts, because its first step can already raise events
                // for this view.
                popped.insert(view->Root().Number());
                FiberCtrl::Pool().Run(PopAndDestroy(&stack, view), StepOnce::Yes);
                break;
            default: Frame();
        }
    }
    // Without this the listeners could go on opening dialogs and the stack might not empty.
    isOver = true;
    for (const Ref<IView>& view : stack.ViewsFromTop())
        if (view) presentation.CloseAndDestroyView(*view, Animate::Yes);
    for (int i = 0; i < 300 && stack.Count(); ++i) Frame();
    // Gives work that outlasts the stack's last view some frames to finish before the checks.
    for (int i = 0; i < 20; ++i) Frame();

    EXPECT_EQ(stack.Count(), 0);
    EXPECT_TRUE(Camera::AllInOrder().empty());
    EXPECT_FALSE(canvasViews.viewAnimationQuerying.AreAnimationsRunning());
    EXPECT_TRUE(tree.CurrentScene().Children().empty());
    // The first step must already end the routine, as there is no animation left to wait for.
    EXPECT_FALSE(Fiber(presentation.WaitForAnimatingViews(), FiberBucket::Manual).Step());
    for (const std::string& failure : failures.all) ADD_FAILURE() << failure;
    // Guards against a run that passes because little happened: there is one entry for each view
    // number that raised an event.
    EXPECT_GT(stages.size(), 300u);
}
