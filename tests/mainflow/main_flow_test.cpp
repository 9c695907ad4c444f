/*
 * Runs the main flow against fake services and checks, through one call log, the order of its
 * steps, pop-ups, tutorials and scheduled actions. Start pushes a new flow and lets some frames
 * pass; Frames lets more pass. Both return and empty the log, so an expectation covers only what
 * happened since the last read. The tests steer the flow through the fakes' fields, through
 * requests to the placements invoker, and by covering it with a level on the screen manager or a
 * view on the view stack.
 */
#include "boot/lifecycle/fake_life_cycle.h"
#include "engine/canvas/canvas.h"
#include "foundation/flows/flow_stack.h"
#include "foundation/flows/full_screen_instant_transition.h"
#include "foundation/flows/full_screen_manager.h"
#include "liveops/entrypoints/IFeatureSideButtonAnimator.h"
#include "liveops/features/IFeatureActivatorRunner.h"
#include "liveops/placements/IPlacementRunner.h"
#include "liveops/placements/PlacementViewCounters.h"
#include "liveops/placements/PlacementViewMediator.h"
#include "mainflow/MainFlow.h"
#include "mainflow/MainFlowPlacementsInvoker.h"
#include "mainflow/MainView.h"
#include "mainflow/TutorialBlocker.h"
#include "story/cameras/still_camera.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/episodes/model/IEpisodeEvents.h"
#include "story/episodes/model/IHomeEpisodeFlowController.h"
#include "story/tasks/flow/IAutoCutsceneRunner.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/flow/TaskActionRunner.h"
#include "story/transitions/ITransitionController.h"
#include "story/transitions/TransitionUtility.h"
#include "ui/views/canvas/canvas_views.h"
#include "ui/views/tutorials/ITutorials.h"
#include "ui/views/tutorials/TutorialDefinition.h"

void RegisterMainFlowClasses();

namespace {
// Fakes of the services that the main flow uses. Most of them report their calls.
struct Story : IAutoCutsceneRunner, StillCamera {
    bool WillRun() const override { return introIsDue; }
    void MarkDirty() override {}
    Routine Run() override {
        // Reading the flag also clears it, so the intro plays in one run and a later run ends at
        // once without a log entry.
        if (!std::exchange(introIsDue, false)) co_return;
        // The event is raised twice within one run, yet the story test expects a single "camera"
        // before "intro", so a repeated start must not add another.
        for (int scene = 0; scene < 2; ++scene) events.CutsceneStarted.Raise({});
        AddToLog("intro");
    }
    void SetActive(bool isActive) override { AddToLog(isActive ? "camera" : "no-camera"); }
    IPlayCutsceneEvents events;
    bool introIsDue = false;
};
struct NoBackgroundCutscenes : IBackgroundCutsceneController {
    Routine Stop() override { co_return; }
    Routine StartCutsceneFromId(std::string) override { co_return; }
};
struct Home : IHomeEpisodeFlowController {
    Routine RunHomeFlow() override {
        AddToLog("home");
        co_return;
    }
};
struct Tutorials : ITutorials, ITutorialInvoker {
    void TryRunTutorial() override { AddToLog("tutorial?"); }
    const ViewTutorials::TutorialDefinition* RunningTutorial() const override {
        // A null pointer means that no tutorial is running; the definition itself stays at its
        // defaults.
        return runs ? &definition : nullptr;
    }
    bool TryToRunTutorialDefinition(const ViewTutorials::TutorialDefinition&) override {
        return false;
    }
    ViewTutorials::TutorialDefinition definition;
    bool runs = false;
};
struct Features : IFeatureActivatorRunner {
    void Run() override { AddToLog("features"); }
};
// Logs "buttons" only if PrepareAnimations was raised since the last run. While move is set, a run
// goes on until InterruptAnimations clears the flag, which lets a test hold the flow in the
// animation step.
struct SideButtons : IFeatureSideButtonAnimationsInvoker {
    Routine Run() override {
        if (std::exchange(prepared, false)) AddToLog("buttons");
        while (move) co_yield NextStep;
    }
    IFeatureSideButtonAnimatorEvents events;
    bool prepared = false, move = false;
    // The connections are declared after the events and flags they use, so they are made later and
    // destroyed earlier than those.
    Connection preparing = events.PrepareAnimations.Connect([this] { prepared = true; });
    Connection interrupting = events.InterruptAnimations.Connect([this] { move = false; });
};
struct Transitions : ITransitionController {
    Routine ShowTransitionView(TransitionViewType, std::string, std::string, Animate) override {
        co_return;
    }
    Routine ShowTransitionView(TransitionLocation, std::string, std::string, Animate) override {
        co_return;
    }
    Routine RemoveTransitionView(TransitionViewType, Animate, MoveToFront) override { co_return; }
    Routine RemoveAllTransitionViewExcept(TransitionViewType, Animate) override { co_return; }
    Routine RemoveAllTransitionViews(Animate) override { co_return; }
    // A test sets coversUntil to the first frame that is no longer covered. The default of 0 means
    // that nothing is covered.
    bool HasActiveTransitionView() const override { return frameClock.frame < coversUntil; }
    bool IsAnimatingTransition() const override { return false; }
    std::int64_t coversUntil = 0;
};
// Breakable placements log their id, last the given number of frames and then hand breaks to the
// caller as their result. The other kind ends at once and logs nothing.
struct TestPlacementRunner : IPlacementRunner {
    Routine Run(NonBreakablePlacementIdentifier) override { co_return; }
    Routine Run(BreakablePlacementIdentifier placement, EnumeratorResult<bool> broken) override {
        AddToLog(placement.ID);
        ended = false;
        // The handler also runs when the routine is ended from outside. In that case ended is
        // still false and "dropped" is logged; after a complete run it stays silent.
        co_yield OnExit([this] {
            if (!ended) AddToLog("dropped");
        });
        for (int i = 0; i < frames; ++i) co_yield NextStep;
        broken.value = breaks;
        ended = true;
    }
    void SetOverrideCategoryViewLimit(PlacementCategory, int) override {}
    void RemoveOverrideCategoryViewLimit(PlacementCategory) override {}
    const std::string& RunningPlacementId() const override { return none; }
    const std::string none;
    int frames = 0;
    bool breaks = false, ended = false;
};

// Does nothing with the screen; it only takes it away from the main flow until it is popped.
struct Level : IFullScreenOwner {
    Routine ScreenAcquired() override { co_return; }
    void ScreenLost() override {}
    void ScreenReady() override {}
};

struct MainFlowTest : CanvasViewsTest {
    MainFlowTest() {
        // A static initialiser runs once per process, so the classes are registered for the first
        // test only, although the fixture is built anew for each one.
        static const bool registered = (RegisterMainFlowClasses(), true);
        EXPECT_TRUE(registered);
        files["MainFlow/MainView"] =
            "{ place: {}, Canvas: {}, Group: {}, children: { Fade: {} },"
            "  MainView: { mainCanvas: \".\", input: \".\", fadeOverlay: \"Fade\" } }";
    }

    // Returns what was reported in the first frames.
    std::string Start(int frames = 2) {
        flowStack.Push(std::make_shared<MainFlow>(services));
        return Frames(frames);
    }
    std::string Frames(int count) {
        for (int i = 0; i < count; ++i) Frame();
        return TakeLog();
    }
    MainView& View() { return *mainViews.GetMainView(); }

    Story story;
    Home home;
    Tutorials tutorials;
    Features features;
    SideButtons sideButtons;
    Transitions transitions;
    TestPlacementRunner runner;
    TaskActionRunner taskActions;
    // Takes references to the fakes above, which therefore have to be declared before it.
    MainFlowPlacementsInvoker placements{runner, stack, taskActions, sideButtons.events};
    NoBackgroundCutscenes backgroundCutscenes;
    IMainFlowEvents events;
    IEpisodeEvents episodeEvents;
    FakeLifeCycle lifeCycle;
    MainViewController mainViews;
    FullScreenInstantTransition instant;
    FullScreenManager screen{instant};
    // The order must match the fields of MainFlowServices. Story and tutorials appear twice
    // because each of these fakes implements two of the interfaces.
    const MainFlowServices services{stack,
                                    screen,
                                    story,
                                    home,
                                    story,
                                    story.events,
                                    tutorials,
                                    tutorials,
                                    transitions,
                                    taskActions,
                                    placements,
                                    events,
                                    backgroundCutscenes,
                                    sideButtons.events,
                                    sideButtons,
                                    features,
                                    framework.viewStackEvents,
                                    lifeCycle,
                                    episodeEvents,
                                    mainViews};
    const Connection started = events.MainFlowStarted.Connect([] { AddToLog("started"); }),
                     resumed = events.MainFlowResumed.Connect([] { AddToLog("resumed"); });
    // Declared last and so destroyed first: flows still on the stack end while the services they
    // use exist.
    FlowStack flowStack;
};
}  // namespace

TEST_F(MainFlowTest, StepsRunInOrderOnEachReturn) {
    EXPECT_EQ(Start(10), "started camera resumed camera home tutorial? features buttons Main");
    // A frame lasts 0.05 s, so 20 frames are one second and hold two checks.
    EXPECT_EQ(Frames(20), "tutorial? tutorial?");  // one check every half second

    screen.PushInstantly(std::make_shared<Level>());
    EXPECT_EQ(Frames(2), "no-camera tutorial?");
    // The input isn't switched off as soon as the level takes the screen: it is still on after two
    // frames and off after four.
    EXPECT_TRUE(View().InputEnabled());
    Frames(2);
    EXPECT_FALSE(View().InputEnabled());
    screen.PopInstantly();
    EXPECT_EQ(Frames(6), "camera resumed home tutorial? features buttons Main");
    EXPECT_TRUE(View().InputEnabled());
}

TEST_F(MainFlowTest, ALevelThatEndsAtOnceLeavesTheInputOn) {
    Start();
    screen.PushInstantly(std::make_shared<Level>());
    // Two frames are within the delay before the input goes off. The level is gone by then, so a
    // switch-off that is still pending must not hit the main view that is back.
    Frames(2);
    screen.PopInstantly();
    Frames(6);
    EXPECT_TRUE(View().InputEnabled());
}

TEST_F(MainFlowTest, TheStoryBeginsBeforeTheMainScreen) {
    story.introIsDue = true;
    EXPECT_EQ(Start(1), "started camera intro camera resumed camera home");
    EXPECT_FALSE(View().Root().FindNode("Fade")->Active());
}

TEST_F(MainFlowTest, AViewThatOpenedDuringLoadingStaysInFront) {
    // This view is on the stack before the flow adds the main view, which has to go below it. The
    // "Main" pop-ups are held back until it is closed.
    TestView& question = Show("");
    EXPECT_FALSE(Start(10).contains("Main"));
    EXPECT_EQ(stack.TopView(), &question);
    framework.viewPresentation.CloseAndDestroyView(question, Animate::No);
    EXPECT_TRUE(Frames(6).ends_with("Main"));
}

TEST_F(MainFlowTest, PopUpsAndActionsWaitForTheMainView) {
    Start(6);
    TestView& other = Show("");
    // Coming to the foreground requests the MainFlowAppFocus pop-ups. The request is kept while
    // the other view is on top, so ShouldRun is true and CanRun false, and it is served before the
    // scheduled action once that view has closed.
    lifeCycle.ApplicationWillEnterForeground.Raise();
    taskActions.ScheduleAction([] { AddToLog("action"); });
    EXPECT_EQ(Frames(15), "tutorial?");  // one that fits the other view may start
    EXPECT_TRUE(placements.ShouldRun() && !placements.CanRun());
    framework.viewPresentation.CloseAndDestroyView(other, Animate::No);
    EXPECT_TRUE(placements.CanRun());
    EXPECT_NE(Frames(7).find("MainFlowAppFocus action"), std::string::npos);

    placements.SetShouldRunFull(true);
    placements.SetShouldRunRefocus(true);
    // A pop-up now lasts three frames, so it is still open after four frames and the input is off.
    // Five frames later it has ended, the input is back and neither request is left.
    runner.frames = 3;
    Frames(4);
    EXPECT_FALSE(View().InputEnabled());
    EXPECT_EQ(TakeLog().find("AppFocus"), std::string::npos);
    Frames(5);
    EXPECT_TRUE(View().InputEnabled());
    EXPECT_FALSE(placements.ShouldRun());
}

TEST_F(MainFlowTest, APressWaitsForPopUpsButNotForSideButtons) {
    Start(6);
    const auto press = [&] { placements.RunAfterPopUps([] { AddToLog("play"); }); };
    // With no pop-ups due, the callback runs inside the call, before any frame passes.
    press();
    EXPECT_EQ(TakeLog(), "play");
    sideButtons.move = true;
    placements.SetShouldRunFull(true);
    sideButtons.events.PrepareAnimations.Raise();
    EXPECT_EQ(Frames(6), "buttons");
    // The side buttons would move forever, and the due pop-ups wait behind them. The press
    // interrupts the animation, which clears move; then "Main" opens and the pressed action
    // follows it.
    press();
    EXPECT_EQ(Frames(6), "Main play");

    taskActions.ScheduleAction([] { AddToLog("tasks"); });
    placements.SetShouldRunFull(true);
    // An action is already scheduled, so this press is dropped: "play" is missing from the log.
    press();
    EXPECT_EQ(Frames(6), "Main tasks");

    // PopUps::Wait turns the order round: the action runs first and the pop-ups come after it.
    taskActions.ScheduleAction([] { AddToLog("tasks"); }, PopUps::Wait);
    placements.SetShouldRunFull(true);
    EXPECT_EQ(Frames(8), "tasks Main");
}

// The player has pressed a button right before the pop-ups, and its view opens a frame later.
TEST_F(MainFlowTest, PopUpsDontOpenBelowAViewThatIsJustOpening) {
    Start(10);
    placements.SetShouldRunFull(true);
    // The request is two frames old, but the pop-ups hold off and leave the input on, so that a
    // view opened by a press just before can still appear. When it does, they wait until it is
    // closed.
    Frames(2);
    EXPECT_TRUE(View().InputEnabled());  // otherwise, a press would be lost
    TestView& other = Show("");
    EXPECT_FALSE(Frames(10).contains("Main"));
    framework.viewPresentation.CloseAndDestroyView(other, Animate::No);
    EXPECT_TRUE(Frames(6).ends_with("Main"));

    // With an action waiting, the same two frames are enough to switch the input off, unlike
    // above.
    taskActions.ScheduleAction([] { AddToLog("tasks"); });
    placements.SetShouldRunFull(true);
    Frames(2);
    EXPECT_FALSE(View().InputEnabled()) << "a pressed button could open a view below the list";
    EXPECT_EQ(Frames(6), "Main tasks");
}

// On a slow machine, a click may begin and end within one frame.
TEST_F(MainFlowTest, PopUpsWaitForTheEndOfOnePressButNotForKeys) {
    Start(10);
    // Shift stays down for the whole test and must not count as a press that delays the pop-ups.
    input.PressKey(Key::Shift);
    placements.SetShouldRunFull(true);
    Frames(3);
    Press({});
    EXPECT_FALSE(Frames(3).contains("Main")) << "its view may need three frames";
    // The second press doesn't restart the wait: three frames have passed since the first one, and
    // the pop-ups open in the fourth.
    Press({});
    EXPECT_TRUE(Frames(1).contains("Main")) << "impatient players would never see it";

    placements.SetShouldRunFull(true);
    // While the button is held, the pop-ups wait without limit. The count starts at the release:
    // nothing for three frames, then "Main" in the fourth.
    input.PressButton(PointerButton::Left);
    EXPECT_FALSE(Frames(20).contains("Main"));
    input.PressButton(PointerButton::Left, false);
    EXPECT_FALSE(Frames(3).contains("Main"));
    EXPECT_TRUE(Frames(1).contains("Main"));
}

// The first link is the one that started the game.
TEST_F(MainFlowTest, LinksAreHandledAfterDuePopUps) {
    ActivityManager::onOpenUrlEvent.Raise("harbour-tailor://season-pass");
    EXPECT_TRUE(Start(10).ends_with(" Main MainFlowAppFocus"));
    // The same link counts again the second time. The pop-ups of the start are done, so
    // "MainFlowAppFocus" is now the first entry instead of following "Main".
    ActivityManager::onOpenUrlEvent.Raise("harbour-tailor://season-pass");
    EXPECT_TRUE(Frames(6).starts_with("MainFlowAppFocus"));
}

TEST_F(MainFlowTest, ARunThatIsInterruptedBeginsAgain) {
    // Long enough that the level arrives in the middle of the pop-up. The unfinished run is
    // dropped only when the flow resumes, and then the steps start over up to a second "Main",
    // which TerminateAll drops in turn.
    runner.frames = 1000;
    Start(6);
    screen.PushInstantly(std::make_shared<Level>());
    Frames(10);
    screen.PopInstantly();
    EXPECT_EQ(Frames(6), "camera resumed dropped home tutorial? features buttons Main");
    flowStack.TerminateAll();
    EXPECT_EQ(TakeLog(), "dropped no-camera");
}

TEST_F(MainFlowTest, PopUpsAndTutorialsCancelTheActionAfterATask) {
    Start(6);
    const auto schedule = [&] { taskActions.ScheduleAction([] { AddToLog("action"); }); };
    schedule();
    EXPECT_EQ(Frames(2), "action");
    // The pop-up now reports that it broke the flow, which cancels the scheduled action: only
    // "Main" is logged. Further down, a running tutorial has the same effect without a pop-up.
    runner.breaks = true;
    placements.SetShouldRunFull(true);
    schedule();
    EXPECT_EQ(Frames(5), "Main");
    tutorials.runs = true;
    schedule();
    EXPECT_EQ(Frames(4).find("action"), std::string::npos);
}

// A tutorial would cancel the action, so it only starts half a second after the action.
TEST_F(MainFlowTest, RequestedActionRunsBeforeATutorial) {
    Start(6);
    screen.PushInstantly(std::make_shared<Level>());
    Frames(6);
    taskActions.ScheduleAction([] { AddToLog("action"); });
    screen.PopInstantly();
    // On an ordinary return, "tutorial?" stands between "home" and "features". It is absent here
    // because an action is waiting, and comes within the next ten frames, which are 0.5 s.
    EXPECT_EQ(Frames(6), "camera resumed home features buttons Main action");
    EXPECT_EQ(Frames(10), "tutorial?");
}

TEST_F(MainFlowTest, TheCanvasOfAHiddenMainViewIsSwitchedOff) {
    Start(6);
    const Canvas& canvas = *View().Root().Find<Canvas>();
    // Returns whether the canvas is still on some frames after the main view was popped. It goes
    // off with a delay: still on after 5 frames (0.25 s), off after 15 (0.75 s). Pushing the view
    // turns it on again without waiting for a frame.
    const auto popAndWait = [&](int frames) {
        Fiber popping(stack.PopView(Ref<IView>(View()), Animate::No));
        Frames(frames);
        return canvas.Enabled();
    };
    EXPECT_TRUE(popAndWait(5));
    Frames(10);
    EXPECT_FALSE(canvas.Enabled());
    Fiber pushing(stack.PushView(Ref<IView>(View()), Animate::No));
    EXPECT_TRUE(canvas.Enabled());
    tutorials.runs = true;  // the tutorial may point at something on it
    EXPECT_TRUE(popAndWait(20));
}

namespace {
// Remembers the last runnable and returns it for any id, which is enough for a test with a single
// one.
struct AnyRegistry : IPlacementRunnableRegistry {
    void Register(IPlacementRunnable& runnable) override { registered = &runnable; }
    IPlacementRunnable* Find(std::string_view) const override { return registered; }
    IPlacementRunnable* registered = nullptr;
};
}  // namespace

TEST_F(MainFlowTest, ATutorialKeepsPopUpsAway) {
    AnyRegistry registry;
    PlacementViewCounter counter;
    PlacementViewPresenter presenter(framework.viewPresentation, counter);
    TutorialBlockerPlacementRunnable blocker(tutorials, registry);
    EXPECT_EQ(registry.registered->ID(), "TutorialBlocker");
    for (const bool runs : {false, true}) {
        tutorials.runs = runs;
        EnumeratorResult<bool> broke;
        Fiber fiber(FiberBucket::Manual);
        fiber.Start(blocker.Run(presenter, broke));
        // Step tells whether the fiber goes on. With a tutorial running, the blocker reports a
        // break and takes one step more; without one, it ends in the first step and reports none.
        EXPECT_EQ(fiber.Step(), runs);
        EXPECT_EQ(broke.value, runs);
        EXPECT_FALSE(fiber.Step());
    }
}

TEST_F(MainFlowTest, WaitingForATransitionHasATimeLimit) {
    const struct {
        // The minimum wait of 0.1 s is 2 frames. A cover of 10 frames is waited out in full, while
        // one of 1000 is given up after about 62 frames, or 3.1 s.
        int coveredFrames, waited;  // frames of 0.05 seconds
    } cases[] = {{0, 2}, {10, 10}, {1000, 62}};
    for (const auto& [covered, waited] : cases) {
        transitions.coversUntil = frameClock.frame + covered;
        Fiber fiber(TransitionUtility::WaitForAnyTransition(transitions, 0.1f));
        int frames = 0;
        // The bound of 500 frames makes an endless wait fail the comparison below instead of
        // hanging the test.
        for (; !fiber.IsTerminated() && frames < 500; ++frames) {
            // The fake compares coversUntil with this number, so the loop moves it on by one for
            // each frame.
            ++frameClock.frame;
            Frame();
        }
        EXPECT_NEAR(frames, waited, 1);
    }
}
