// Toolkit views on the same stack as canvas views.
#include "../../../engine/node/failures.h"
#include "analytics/events/RecordingAnalytics.h"
#include "engine/host/facts.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/random/random.h"
#include "foundation/time/fake_calendar.h"
#include "registered.h"
#include "ui/toolkit/elements/UISafeArea.h"
#include "ui/toolkit/input/UIButton.h"
#include "ui/toolkit/views/UIFiberAnimations.h"
#include "ui/toolkit/views/UIView.h"
#include "ui/toolkit/views/UIViewAnimator.h"
#include "ui/toolkit/views/ViewAnalytics.h"
#include "ui/toolkit/views/ZenthraUISystem.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/masks/MaskOverlayExtensions.h"

namespace {
// Logs its events. Opening and closing take three frames each.
struct TalkingView : UIView {
    void ViewWillAppear() override {
        AddToLog(Owner().name + ".will");
        // Closes the view from inside its own opening, before the call that shows it has returned.
        if (closesAtOnce) Close(7);
    }
    void ViewDidAppear() override { AddToLog(Owner().name + ".did"); }
    void ViewGotFocus() override { AddToLog("focus"); }
    void ViewWillDisappear() override { AddToLog(Owner().name + ".goes"); }
    void ViewDidDisappear() override { AddToLog(Owner().name + ".gone"); }
    void ScreenSizeChanged() override { AddToLog("size"); }
    // Shared by all of these views, so it can be set before a view exists. The fixture's
    // constructor resets it for each test.
    static inline bool closesAtOnce = false;
};
struct Slow : UIViewAnimator {
    Routine AnimateIn() override { return FiberHelper::WaitForFrames(3); }
    Routine AnimateOut() override { return FiberHelper::WaitForFrames(3); }
};

struct ToolkitViews : CanvasViewsTest {
    static void SetUpTestSuite() {
        CanvasViewsTest::SetUpTestSuite();
        RegisterToolkitOnce();
        // The suite's set-up can run more than once in a program, for example when tests are
        // repeated, but the classes are registered a single time.
        static bool registered = false;
        if (std::exchange(registered, true)) return;
        RegisterComponent<TalkingView>("TalkingView");
        RegisterComponent<Slow>("Slow");
    }
    // The host facts outlive a test, and some tests change the window and the notch. Each test
    // therefore starts from the fixture's own screen size without a notch.
    ToolkitViews() {
        hostFacts.width = screenSize.x;
        hostFacts.height = screenSize.y;
        hostFacts.notch = {};
        TalkingView::closesAtOnce = false;
    }

    // Writes a template and copies it into the scene. The text in more lands inside the settings
    // of TalkingView. The button covers only the middle 200 by 200 of the view, which tells
    // touches on it from touches beside it. The root gets the name that logs and analytics show.
    TalkingView& Make(const std::string& name, const std::string& more = "") {
        files[name] =
            "{ world: true, UIElement: { size: \"1080 1920\" }, Slow: {}, TalkingView: {" + more +
            "}, children: { Button: { UIElement: { size: \"200 200\" }, UIButton: {} } } }";
        Node& root = *templates.Copy(name, tree.CurrentScene());
        root.name = name;
        return *root.Find<TalkingView>();
    }
    // Layout comes last in each round, so sizes and positions read after this call belong to the
    // newest frame.
    void Frames(int count) {
        for (; count > 0; --count) {
            tree.FixedStep();
            Frame();
            tree.LayOut();
        }
    }
    // The state outlives its view: as long as it has a view the answer is "open", after that it is
    // the result. A view that was destroyed or closed without a result gives "0".
    static std::string Result(const SharedViewState& state) {
        return state->View() ? "open" : PayloadText(state->ClosingResult());
    }
    // Asks the canvas views first and the toolkit cameras only if none of those was hit. A "!"
    // marks a toolkit view, whose button was hit and whose name is that of the button's parent.
    // "-" means that nothing takes the touch.
    std::string Touched(Vector2 place = {540, 960}) {
        if (const Node* const node = pointer.FindTouched(place)) return node->name;
        RayCastHit hit;
        return UICamera::Raycast(place, hit) ? hit.object->Parent()->name + "!" : "-";
    }

    // Time on this calendar moves only when a test changes it.
    FakeCalendar calendar{DateTime::On(2026, 1, 1)};
    RecordingAnalytics analytics{AddToolkitViewEvents};
    ZenthraUi::ZenthraUIAppEvents focus;
    // The system is given the analytics and the focus events, so both are declared before it and
    // destroyed after it. The reference to its view manager has to follow it.
    ZenthraUISystem system{
        framework.baseViewStack, analytics, {}, focus, framework.viewLayerFactory};
    UIViewManager& views = *system.viewManager;
};
}  // namespace

TEST_F(ToolkitViews, ArriveAndLeaveWithOneResult) {
    TalkingView& view = Make("a", "ignoreFocus: true");
    const SharedViewState state = views.ShowViewInstance(view);
    // Even a view shown without naming any parameters has a list with one entry.
    EXPECT_EQ(view.Parameters().size(), 1u);
    // No frame has run yet, so this event comes from within the call that shows the view.
    EXPECT_EQ(TakeLog(), "a.will");
    EXPECT_TRUE(views.AnyViewsAnimating());
    Frames(8);
    EXPECT_EQ(TakeLog(), "a.did");
    EXPECT_FALSE(views.AnyViewsAnimating());
    view.Close(std::string("yes"));
    // The first result counts. This second call changes neither the result nor the number of
    // events.
    view.Close(5);
    // Closing takes effect only after the animation, so the result isn't there yet.
    EXPECT_EQ(Result(state), "open");
    Frames(8);
    EXPECT_EQ(TakeLog(), "a.goes a.gone");
    EXPECT_EQ(Result(state), "yes");
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_TRUE(UICamera::AllCameras().empty());
}

TEST_F(ToolkitViews, ClosedAtAnyMomentTheyLeaveNothingBehind) {
    const SharedViewState arriving = views.ShowViewInstance(Make("a"));
    Frames(1);
    // This view is closed in the middle of its opening animation, the next before its first frame,
    // and the third by itself while it is being shown. Their results are "0", "2" and "7", hence
    // the "027" below.
    dynamic_cast<UIView*>(arriving->View())->Close({});  // without a result
    const SharedViewState other = views.ShowViewInstance(Make("b"));
    dynamic_cast<UIView*>(other->View())->Close(2);
    TalkingView::closesAtOnce = true;
    const SharedViewState third = views.ShowViewInstance(Make("c"));
    Frames(10);
    EXPECT_EQ(Result(arriving) + Result(other) + Result(third), "027");
    EXPECT_EQ(TakeLog().find("did"), std::string::npos) << "none of them was ever fully open";

    TalkingView::closesAtOnce = false;
    // Lies below the toolkit view, to show who takes touches once that view is gone.
    Show("Image: {}", "canvas");
    Frames(5);
    TalkingView& destroyed = Make("d");
    const SharedViewState fourth = views.ShowViewInstance(destroyed);
    Frames(8);
    EXPECT_EQ(Touched(), "d!");
    // The node is destroyed without a call to Close. The state must still end, and the stack must
    // drop the view and give touches back to the canvas.
    destroyed.Owner().Destroy();
    Frames(2);
    EXPECT_EQ(Result(fourth), "0");
    EXPECT_EQ(stack.Count(), 1);
    EXPECT_EQ(Touched(), "canvas");
}

TEST_F(ToolkitViews, EachTouchReachesOnlyOneView) {
    Show("Image: {}", "low");
    Frames(5);
    TalkingView& glass = Make("glass", "blockOtherViews: false");
    views.ShowViewInstance(glass);
    Frames(5);
    EXPECT_EQ(Touched(), "glass!");
    // The button reaches from 440 to 640 across and from 860 to 1060 upwards, so this place is
    // well outside it.
    EXPECT_EQ(Touched({100, 100}), "low") << "touches next to the button pass through";
    TestView& high = Show("Image: {}", "high");
    Frames(5);
    EXPECT_EQ(Touched(), "high");
    framework.viewPresentation.CloseAndDestroyView(high, Animate::No);
    // No frame runs between closing the upper view and this check, so touches come back at once.
    EXPECT_EQ(Touched(), "glass!") << "it takes touches again";
    const auto layer = stack.FindLayer(glass);
    // Switching off the layer's input lets touches fall through to the canvas view below, even on
    // the button.
    layer->SetInputEnabled(false);
    EXPECT_EQ(Touched(), "low");
    layer->SetInputEnabled(true);
    EXPECT_EQ(Touched(), "glass!");
    views.ShowViewInstance(Make("wall"));
    Frames(5);
    // By default a view blocks everything below it, so neither the canvas view nor the glass gets
    // this touch.
    EXPECT_EQ(Touched({100, 100}), "-");
}

TEST_F(ToolkitViews, FollowTheWindowAndKeepClearOfNotches) {
    TalkingView& view = Make("a");
    views.ShowViewInstance(view);
    const auto seen = [&](Vector2 place) {
        // The point is given in the view's own space and goes through the view's own camera, so
        // the result is where it appears on the screen. The empty vector stands for the view's
        // centre.
        return Vector2(view.ViewCamera()->WorldToScreen(view.Owner().WorldMatrix()(place)));
    };
    Frames(2);
    EXPECT_EQ(view.GetElementSize(), Vector2(1080, 1920));
    EXPECT_LT(Length(seen({}) - Vector2{540, 960}), 0.1f);
    // Drops the events of the opening, so that only the change of size is left to compare.
    TakeLog();
    // The screen size and the host facts are set together, as they describe the same window. The
    // height of 1920 is kept and the width follows the window: 1920 * 1600 / 900 = 3413.3.
    screenSize = {1600, 900};
    hostFacts.width = 1600;
    hostFacts.height = 900;
    Frames(2);
    EXPECT_EQ(TakeLog(), "size");
    EXPECT_NEAR(view.GetElementSize().x, 3413.3f, 0.1f);
    EXPECT_LT(Length(seen({}) - Vector2{800, 450}), 0.1f);
    // A notch of 100 at the top leaves 1820 of 1920. The centre of that part is at 910, which is
    // 50 lower than the centre of the screen.
    hostFacts.notch = {.top = 100};
    screenSize = {1080, 1920};
    hostFacts.width = 1080;
    hostFacts.height = 1920;
    Frames(2);
    EXPECT_LT(Length(seen({}) - Vector2{540, 910}), 0.1f);
    views.ShowViewInstance(Make("b"));
    Frames(2);
    EXPECT_LT(Length(seen({}) - Vector2{540, 910}), 0.1f) << "even after the stack has moved it";

    TalkingView& whole = Make("whole", "ignoreSafeArea: true");
    // The view itself covers the whole screen here, while this child keeps to the part below the
    // notch.
    const UIElement& clear = whole.Owner().AddChild("Clear").Add<UISafeAreaElement>();
    views.ShowViewInstance(whole);
    Frames(2);
    EXPECT_EQ(whole.GetElementSize(), Vector2(1080, 1920));
    EXPECT_EQ(clear.Size(), Vector2(1080, 1820));
    EXPECT_LT(Length(Vector2(whole.ViewCamera()->WorldToScreen(clear.Owner().WorldPosition())) -
                     Vector2{540, 910}),
              0.1f);
    MaskOverlay mask;
    MaskOverlayExtensions::SetDepthAboveView(mask, view.Owner());
    EXPECT_NEAR(mask.Depth, 20.05f, 1e-4f);
}

TEST_F(ToolkitViews, HaveTheSizeThatTheirSettingsSay) {
    // The design measures 1080 by 1920. By default one side keeps that measure and the other
    // grows: a tall screen gives 1080 by 2160, a square one 1920 by 1920. A fixed width makes the
    // square 1080 by 1080, and a greatest width of 1500 scales 1920 by 1920 down to 1500 by 1500.
    // With fillToAspect the view stays within the design instead, so the tall screen gives 960 by
    // 1920.
    const struct {
        const char* settings;
        Vector2 screen, size;
    } cases[] = {{"", {1080, 2160}, {1080, 2160}},
                 {"", {1920, 1920}, {1920, 1920}},
                 {"useFixedWidth: true", {1920, 1920}, {1080, 1080}},
                 {"maxAjustedWidth: 1500", {1920, 1920}, {1500, 1500}},
                 {"fillToAspect: true", {1920, 1920}, {1080, 1080}},
                 {"fillToAspect: true", {1080, 2160}, {960, 1920}}};
    for (const auto& c : cases) {
        const Vector2 size = Make(c.settings, c.settings).CalculateViewSizeForScreen(c.screen);
        EXPECT_LT(Length(size - c.size), 0.1f) << c.settings << c.screen.x;
    }
}

TEST_F(ToolkitViews, FadesTakeTouchesAndGiveThemBackHoweverTheyEnd) {
    // Looking up a view that has no template fails with an exception, by name as well as by type.
    EXPECT_THROW(UIViewManager::GetView("Nobody"), std::runtime_error);
    EXPECT_THROW(UIViewManager::GetView(typeid(TalkingView)), std::runtime_error);
    // Having no fade object at all counts as not covering.
    const auto covers = [&] {
        const auto fills = tree.Root().FindNodes("FadeObject");
        return !fills.empty() && fills[0]->Active();
    };
    frameClock.step = 1;
    views.fill.SetFrontFillColor({1, 1, 1, 1});
    EXPECT_FALSE(covers()) << "a colour alone doesn't show it";
    Fiber fade(views.fill.FadeCameraFrontFill(1, 0, 0));
    int frames = 0;
    for (; !fade.IsTerminated(); ++frames) Frames(1);
    EXPECT_GE(frames, 10) << "long frames don't shorten it";
    EXPECT_EQ(views.fill.FrontFill(), 1);
    views.fill.StartFadeUp(0);
    Frames(3);
    EXPECT_TRUE(UICamera::InputDisabled());
    // Begins while the first fade still blocks input. Once this one has ended, input must be free,
    // so the block of the fade it replaces can't be left behind.
    views.fill.StartFadeUp(0);
    Frames(3);
    EXPECT_TRUE(UICamera::InputDisabled());
    Frames(12);
    EXPECT_FALSE(UICamera::InputDisabled());

    views.ShowViewInstance(Make("a"));
    // The unknown name isn't noticed here. The screen is covered first, and the exception comes
    // out of a later frame.
    views.FadeAndSwitchView("Nobody");
    Frames(8);
    EXPECT_TRUE(covers());
    EXPECT_THROW(Frames(40), std::runtime_error);
    // The exception has cut the previous loop short, so more frames are needed for the cover to
    // fade away.
    Frames(40);
    EXPECT_FALSE(covers()) << "the old screen is shown again";
    EXPECT_FALSE(UICamera::InputDisabled() || views.IsFading());
}

TEST_F(ToolkitViews, AnalyticsGetShownAndClosedViews) {
    // Reports whichever view is on top of the stack, so closing the upper one reports the lower
    // one again. It lives only in this test, and other tests get no such events.
    const ViewAnalytics top(framework.viewStackEvents, stack, analytics);
    Show("Image: {}", "low");
    Show("Image: {}", "high");
    framework.viewPresentation.CloseAndDestroyView(*stack.TopView(), Animate::No);
    // Reading the text also empties it: each later comparison holds only the events since the
    // previous one.
    EXPECT_EQ(analytics.Text(),
              "viewLayerShown ViewName=low\nviewLayerShown ViewName=high\nviewLayerShown "
              "ViewName=low\n");
    TalkingView& view = Make("a");
    views.ShowViewInstance(view, {3, {}, std::string("x")});
    // The 2.5 seconds are reported as 2, as the fraction is cut off.
    calendar.now = calendar.now + TimeSpan::FromSeconds(2.5);  // counts even without a frame
    // The button pressed last is kept in a static member, and the closing event takes its name
    // from there.
    UIButton::LastActivatedMethod = "Send";
    view.Close(0);
    // No frame has run since Close, so the closing event is sent by the call itself and not at the
    // end of the animation. The empty second parameter leaves nothing between its commas.
    EXPECT_EQ(analytics.Text(),
              "viewLayerShown ViewName=a\nviewShown ViewName=a ViewParams=3,,x\n"
              "viewClosed ViewName=a ViewButton=Send ViewParams=3,,x SecondsOpen=2\n");
    // The setting silences the view's own events, but the one about the top of the stack still
    // comes.
    views.ShowViewInstance(Make("b", "disableViewAnalytics: true"));
    EXPECT_EQ(analytics.Text(), "viewLayerShown ViewName=b\n");
    TalkingView& whenPutBack = Make("c");
    views.ShowViewInstance(whenPutBack);
    // The calendar is put back while the view is open. The negative time is reported as 0.
    calendar.now = DateTime::On(2025, 1, 1);
    whenPutBack.Close(0);
    EXPECT_TRUE(analytics.Text().ends_with(" SecondsOpen=0\n"));
}

TEST_F(ToolkitViews, TimersEndWithTheirOwner) {
    Node& owner = tree.CurrentScene().AddChild("Owner");
    frameClock.step = 1;
    // The timer object itself is gone after this statement, so the ticks depend on the owner
    // alone. With steps of one second and an interval of two, four frames give two ticks, and none
    // comes at the start.
    UISafeTimer(Ref<Node>(owner), [] { AddToLog("tick"); }, 2).Run();
    EXPECT_EQ(TakeLog(), "");
    Frames(4);
    EXPECT_EQ(TakeLog(), "tick tick");
    owner.Destroy();
    Frames(4);
    EXPECT_EQ(TakeLog(), "");
}

// Opens, closes and destroys views of both kinds at any moment, and presses anywhere.
TEST_F(ToolkitViews, LeaveNothingBehindWhateverHappens) {
    // Collects the failures reported during the run. Each one fails the test at the end.
    const RecordedFailures failures;
    // The fixed seed gives the same course of events in each run. An additional random call
    // anywhere in the loop changes everything after it.
    SeededRandom random(5);
    // True once in so many times on average, as the upper end of the range is excluded.
    const auto chance = [&](int of) { return random.Range(0, of) == 0; };
    std::vector<SharedViewState> states;
    std::vector<Ref<IView>> shown;
    // Forgets destroyed views before it picks one, so a returned view still exists. It gives null
    // when none is left.
    const auto any = [&]() -> IView* {
        std::erase_if(shown, [](const Ref<IView>& view) { return !view; });
        return shown.empty() ? nullptr : &*shown[std::size_t(random.Range(0, int(shown.size())))];
    };
    for (int i = 0; i < 3000; ++i) {
        TalkingView::closesAtOnce = chance(5);
        // New views are added only while the stack holds fewer than ten.
        if (chance(8) && stack.Count() < 10) {
            TalkingView& view = Make("view", chance(3) ? "blockOtherViews: false" : "");
            shown.emplace_back(view);
            states.push_back(views.ShowViewInstance(view));
        }
        if (chance(20) && stack.Count() < 10) shown.emplace_back(Show("Image: {}", "canvas"));
        IView* const view = any();
        if (auto* const own = dynamic_cast<UIView*>(view); own && chance(6)) own->Close(1);
        if (view && chance(25)) view->Root().Destroy();
        if (view && chance(25))
            framework.viewPresentation.CloseAndDestroyView(*view, Animate(chance(2)));
        if (chance(30)) views.fill.StartFadeUp(0);
        if (chance(3)) input.MovePointer({random.RangeFloat(0, 1080), random.RangeFloat(0, 1920)});
        if (chance(3)) input.PressButton(PointerButton::Left, chance(2));
        if (chance(9)) input.PressKey(Key::Escape, chance(2));
        Frames(1);
    }
    while (IView* const view = any()) view->Root().Destroy(), Frames(1);
    framework.viewPresentation.CloseAndDestroyView(Show("Image: {}"), Animate::No);
    // Lets fades and closing animations run out, as the checks below want input free and nothing
    // moving.
    Frames(30);
    TakeLog();
    // Each state must have ended, also those whose view was destroyed and never closed.
    for (const SharedViewState& state : states) EXPECT_NE(Result(state), "open");
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_FALSE(UICamera::InputDisabled());
    EXPECT_TRUE(UICamera::AllCameras().empty());
    EXPECT_FALSE(views.AnyViewsAnimating());
    for (const std::string& failure : failures.all) ADD_FAILURE() << failure;
}
