#include "TaskScreens.h"
#include "analytics/events/RecordingAnalytics.h"
#include "foundation/flows/flow.h"
#include "foundation/time/fake_calendar.h"
#include "mainflow/IMainFlowEvents.h"
#include "mainflow/dialogs/ISharedViewControllersFactory.h"
#include "story/cameras/moves/ICustomizationCameraAnimatorFactory.h"
#include "story/customization/TestCustomizable.h"
#include "story/customization/choosing/IChooseCustomizationFlowEvents.h"
#include "story/cutscenes/IBackgroundCutsceneController.h"
#include "story/cutscenes/stage.h"
#include "story/tasks/analytics/StoryEvents.h"
#include "story/tasks/analytics/StoryProgressionAnalytics.h"
#include "story/tasks/analytics/TaskSkipAnalytics.h"
#include "story/tasks/flow/AutoCutsceneRunner.h"
#include "story/tasks/flow/IStoryBeginning.h"
#include "story/tasks/flow/ITaskDebugInfoProvider.h"
#include "story/tasks/flow/PlayCutsceneFlow.h"
#include "story/tasks/view/TaskViews.h"
#include "story/transitions/TransitionController.h"

namespace {
struct PlayCutsceneTest : TaskScreensTest,
                          IBackgroundCutsceneController,
                          ICustomizationCameraAnimatorFactory,
                          IHomeEpisodeFlowController,
                          ISharedViewControllersFactory {
    PlayCutsceneTest() : TaskScreensTest({{"A", "floor, broken, lamp, then* < lamp"}}) {
        files["Tasks/PlayCutsceneView"] =
            R"({ place: {}, Canvas: {}, PlayCutsceneView: { debugInfoLabel: "Label" },
                 children: { Label: { Text: {} } } })";
        files["Transitions/BlackScreenTransitionView"] =
            "{ place: {}, Canvas: {}, TransitionView: {} }";
        Write(R"({ _type_: "WaitAction", duration: 0.1 })");
        stage.texts["A/broken"] = "{";
        autoCutscenes.SetCutsceneFactory(factory);
        Play("A");
        TakeLog();
        Listen();
    }

    void Listen() {
        const auto say = [](const char* word) {
            return [word](const PlayCutsceneEventData&) { AddToLog(word); };
        };
        const auto hook = [](const char* word) {
            return [word](const PlayCutsceneEventData&) { return SayNow(word); };
        };
        kept.push_back(events.CutsceneStarted.Connect(say("started")));
        kept.push_back(events.CutsceneTaskCompleted.Connect(say("done")));
        kept.push_back(events.CutsceneCompleted.Connect(say("completed")));
        kept.push_back(events.CutsceneCouldNotBeLoaded.Connect([] { AddToLog("missing"); }));
        kept.push_back(events.PreView.Register(hook("before")));
        kept.push_back(events.PostRun.Register(hook("after")));
        kept.push_back(trees.taskEvents.TaskCompleted.Connect(
            [](const auto&, const auto&, const std::string& id) { AddToLog(id); }));
    }
    static Routine SayNow(std::string word) {
        AddToLog(word);
        co_return;
    }

    void Write(const std::string& scene) {
        stage.texts["A/floor"] = "{ groups: [{ actions: [" + scene + "] }] }";
    }
    void Begin(const std::string& task) {
        const auto tree = Tree();
        fiber.Start(::Run(factory.CreatePlayCutsceneFlow(tree, *tree->GetTaskFromId(task), 0)));
    }
    std::string PlayTask(const std::string& task) {
        Begin(task);
        FramesUntil([this] { return fiber.IsTerminated(); });
        return TakeLog();
    }

    Routine Stop() override { return SayNow("quiet"); }
    Routine StartCutsceneFromId(std::string) override { co_return; }
    Routine RunHomeFlow() override { return SayNow("home"); }
    struct Shift : IShiftCameraAnimator {
        Shift() { AddToLog("shift"); }
        void Release() override { AddToLog("back"); }
        Routine AnimatedRelease() override { return {}; }
    };
    std::unique_ptr<ICustomizationCameraAnimator> Create(SnapToFirst) override { return nullptr; }
    std::unique_ptr<IShiftCameraAnimator> CreateShift(ShiftCameraAnimatorMode) override {
        return std::make_unique<Shift>();
    }
    struct Dialog : IBasicDialogViewController {
        void ShowView(const std::string&, const std::string&, const std::string&,
                      const std::string&) override {
            AddToLog("dialog");
        }
        Routine WaitForResultAndClose(EnumeratorResult<BasicDialogResult>) override {
            return SayNow("answered");
        }
    };
    std::unique_ptr<IBasicDialogViewController> CreateBasicDialogViewController() override {
        return std::make_unique<Dialog>();
    }
    std::unique_ptr<ISpinnerViewController> CreateSpinnerViewController() override { return {}; }

    SceneStage stage;
    IPlayCutsceneEvents events;
    IMainFlowEvents mainFlow;
    IChooseCustomizationFlowEvents choices;
    const NoTaskDebugInfoProvider debugInfo;
    RecordingAnalytics analytics{AddStoryEvents};
    TaskSkipAnalytics skips{analytics, model, costs};
    const StoryProgressionAnalytics progress{analytics, events, model, choices, costs};
    TransitionController transitions{stack};
    const StoryBeginning beginning;
    AutoCutsceneRunner autoCutscenes{
        model, events, trees.factory, canvasViews.viewFocusAnimatorController, mainFlow, beginning};
    const PlayCutsceneServices services{stack, events,      stage.system.factory, debugInfo, *this,
                                        *this, transitions, autoCutscenes,        *this,     skips,
                                        *this};
    PlayCutsceneFlowFactory factory{services};
    std::vector<Connection> kept;
    Fiber fiber;
};
}  // namespace

TEST_F(PlayCutsceneTest, CompletesTheTaskAfterItsScene) {
    EXPECT_EQ(PlayTask("floor"), "before quiet started shift back floor done after completed home");
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_EQ(PlayTask("lamp"), "before lamp done after completed")
        << "there is no such scene, and another task follows by itself";
}

TEST_F(PlayCutsceneTest, TaskCompletedByAMergeIsNotCompletedAgain) {
    Begin("floor");
    FramesUntil("shift");
    Tree()->SetCompletedTasks({"floor"});
    FramesUntil([this] { return fiber.IsTerminated(); });
    EXPECT_EQ(TakeLog(), "back done after completed home") << "a listener pays for \"floor\"";
}

TEST_F(PlayCutsceneTest, TaskStaysOpenIfItsSceneCantBeLoaded) {
    fiber.Start(transitions.ShowTransitionView(TransitionViewType::BlackFade, "", "", Animate::No));
    FramesUntil([this] { return fiber.IsTerminated(); });
    EXPECT_EQ(PlayTask("broken"), "") << "there is no main screen yet";
    EXPECT_EQ(stack.Count(), 1);

    const Ref<PlayCutsceneView> other = CreateView<PlayCutsceneView>(PlayCutsceneView::path);
    fiber.Start(stack.PushView(Ref<IView>(other), Animate::No));
    FramesUntil([this] { return fiber.IsTerminated(); });
    EXPECT_EQ(PlayTask("broken"), "home missing dialog answered");
    EXPECT_EQ(stack.Count(), 1) << "a curtain would cover the dialog";
    EXPECT_FALSE(Tree()->IsTaskCompleted("broken"));
}

TEST_F(PlayCutsceneTest, CancellingRestoresEverything) {
    Begin("floor");
    FramesUntil("shift");
    fiber.Terminate();
    Frames(3);
    EXPECT_EQ(TakeLog(), "back");
    EXPECT_EQ(stack.Count(), 0);
    EXPECT_FALSE(Tree()->IsTaskCompleted("floor"));
}

TEST_F(PlayCutsceneTest, ASceneThatBeginsBehindACurtainGetsOne) {
    const auto views = [this] {
        std::string names;
        for (IView& view : stack.Views()) names += view.Root().name + " ";
        return names;
    };
    Write(
        R"({ _type_: "WaitAction", duration: 0.1 }, { _type_: "HideTransition", type: "BlackFade" })");
    Begin("floor");
    FramesUntil("shift");
    EXPECT_EQ(views(), "PlayCutsceneView BlackScreenTransitionView ");
}

TEST_F(PlayCutsceneTest, ReportsTaskDurationsAndSkipsToAnalytics) {
    FakeCalendar calendar(DateTime::On(2026, 8, 30));
    Write(R"({ _type_: "WaitAction", duration: 5 }, { _type_: "StopSkip" })");
    Begin("floor");
    FramesUntil([this] { return stage.system.skipController.SkipEnabled(); });
    calendar.now = calendar.now + TimeSpan::FromSeconds(12);
    stage.system.skipController.RequestSkip();
    FramesUntil([this] { return fiber.IsTerminated(); });
    const std::string task =
        " Episode=A Title= LocationId=none Cost=150 Automatic=false TaskId=floor Index=0\n";
    EXPECT_EQ(analytics.Text(),
              "taskStarted" + task + "taskSkip DialogCount=0 ChooseCount=0" + task +
                  "taskStopSkip SkipEndReason=StopSkipActionData DialogCount=0 ChooseCount=0" +
                  task + "taskCompleted Duration=12 WasDialogSkipped=true TotalDialogs=0" + task);

    choices.CustomizationChosen.Raise(
        {TestCustomizable::Make("table", {}), "", "", OpenedBy::Player});
    EXPECT_EQ(analytics.Text(),
              "propChosen MapPropId=table MapPropName=the table PropVariation=<none> "
              "PropVariationName=<none> FirstPick=false Episode=A\n");

    TaskTimers timers;
    timers.AddTimer("A", "lamp");
    calendar.now = calendar.now + TimeSpan::FromSeconds(-60);
    EXPECT_EQ(timers.GetAndClearTimer("A", "lamp"), 0) << "the clock was turned back";
}
