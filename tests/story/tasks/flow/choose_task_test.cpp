#include "TaskScreens.h"
#include "economy/visuals/IGameItemVisualsFactory.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/flow_stack.h"
#include "story/tasks/flow/ChooseTaskFlow.h"
#include "story/tasks/flow/ChooseTaskRegistries.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/flow/IPlayCutsceneFlowFactory.h"
#include "story/tasks/flow/ITaskFlowEvents.h"
#include "story/tasks/flow/TaskActionRunner.h"
#include "story/tasks/flow/TaskFlow.h"
#include "story/tasks/flow/TaskHandlerRegistries.h"
#include "story/tasks/model/ActiveTaskCollection.h"
#include "story/tasks/model/FirstTaskEvaluator.h"
#include "story/tasks/model/TaskEndOfContent.h"
#include "story/tasks/model/TaskProgressionCalculator.h"
#include "story/tasks/view/ChooseTaskView.h"
#include "story/tasks/view/TaskIconDatabase.h"
#include "story/tasks/view/TaskProgressBar.h"

namespace {
// The player can only pay for the floor. "Others" stands for what other modules add.
struct ChooseTaskTest : TaskScreensTest, IGameItemVisualsFactory, IPurchaseTaskControllerFactory {
    ChooseTaskTest() : TaskScreensTest({{"A", "begin*, floor < begin, lamp < begin"}, {"B", "x"}}) {
        files["Card"] = R"({ place: {},
            ChooseTaskButton: { root: ".", title: "Title", icon: "Icon", cost: "Cost" },
            children: { Title: { Text: {} }, Cost: { Text: {} }, Icon: { Image: {} } } })";
        files["Done"] = R"({ like: "Card", LastCompletedTaskButton: { animationPlayer: "." },
            ClipPlayer: { clips: { Out: { tracks: [
                { node: ".", value: "x", curve: { keys: [{}, { time: 0.4, value: 1 }] } }] } } } })";
        files["Tasks/ChooseTaskView"] = R"({ place: {}, Canvas: {},
            ChooseTaskView: { taskArea: "Area", taskProgressBar: "Bar", taskButton: "Card",
                              lastCompletedTaskButton: "Done",
                              completeFirstEpisodeTaskButton: "Card", completeEpisodeTaskButton: "Card" },
            children: { Area: { children: { Sample: {} } },
                        Bar: { TaskProgressBar: { progressBar: "Bar", progressText: "Share" },
                               WidgetProgressBar: { bar: "Bar" }, Bar: { fill: "Fill" },
                               children: { Fill: {}, Share: { Text: {} } } } } })";
        order.config->orderedEpisodeIds = {{"A"}, {"B"}};
        Play("A", "begin");
        Tree()->ClearLastCompletedTask();
    }

    std::unique_ptr<Node> TryCreateVisuals(const GameItemId&) override { return nullptr; }

    struct Purchase : IPurchaseTaskController {
        explicit Purchase(const StoryTaskData& task) : task(task) {}
        Routine ShowNotEnoughCurrency(EnumeratorResult<bool>) override {
            AddToLog("too-much");
            co_return;
        }
        bool CanAffordTask() const override { return task.id == "floor"; }
        void PayForTask() override {}
        Routine RunSpendAnimation(Ref<Node>, Ref<IView>) override { co_return; }
        void CancelPayment() override {}
        const StoryTaskData& Task() const override { return task; }
        const StoryTaskData& task;
    };
    std::shared_ptr<IPurchaseTaskController> Create(const StoryTaskData& task) override {
        return std::make_shared<Purchase>(task);
    }

    struct Others : IChooseTaskFlowHandler {
        explicit Others(IChooseTaskFlowHandlerRegistry& registry) { registry.Register(*this); }
        void Initialize(IChooseTaskFlowContext& context) override { context.SetCloseView(closes); }
        Routine FlowStarted(std::shared_ptr<IChooseTaskFlowContext> context) override {
            AddToLog("present");
            while (!context->AnimateLastCompletedTaskFiber().IsTerminated()) co_yield NextStep;
            co_yield FiberHelper::WaitForFrames(3);
            AddToLog("taken");
        }
        bool closes = false;
    };

    void Open() {
        fiber.Start(std::make_shared<ChooseTaskFlow>(services, Tree(), *model.CurrentEpisode())
                        ->ChooseTask(result));
    }
    ChooseTaskView& List() const { return dynamic_cast<ChooseTaskView&>(*stack.TopView()); }
    void Tap(const std::string& button) const {
        List().TaskArea().FindNode(button)->Find<ChooseTaskButton>()->Clicked.Raise();
    }
    std::string Buttons() const {
        std::string names;
        for (const Node* const button : List().TaskArea().Children())
            names += (button->Active() ? "" : "-") + button->name + " ";
        return names;
    }

    const TaskIconDatabase icons;
    const TaskProgressionCalculator progress;
    const StoryTaskTypeProvider types;
    FirstTaskEvaluator firstTasks{model, trees.factory, progression.model};
    TaskEndOfContentProviderRegistry endOfContent;
    ActiveTaskCollection tasks{endOfContent, firstTasks, costs, model};
    TaskProgressBarController bars{trees.factory, trees.taskEvents, model, progress};
    ChooseTaskFlowHandlerRegistry handlers;
    ChooseTaskButtonFactoryRegistry buttons;
    TaskButtonHandlerRegistry buttonHandlers;
    const ChooseTaskServices services{icons,
                                      progress,
                                      canvasViews.viewFocusAnimatorController,
                                      handlers,
                                      types,
                                      buttons,
                                      framework.viewPresentation,
                                      tasks,
                                      *this,
                                      costs,
                                      buttonHandlers,
                                      *this,
                                      firstTasks,
                                      bars};
    const EnumeratorResult<ChooseTaskResult> result;
    Fiber fiber;
};
}  // namespace

TEST_F(ChooseTaskTest, WaitsForATaskThatCanBePaid) {
    Open();
    Frames(5);
    EXPECT_EQ(Buttons(), "0 1 ");
    Tap("1");
    Frames(3);
    EXPECT_EQ(TakeLog(), "too-much");
    EXPECT_FALSE(fiber.IsTerminated());
    Tap("0");
    Frames(5);
    EXPECT_TRUE(fiber.IsTerminated());
    ASSERT_TRUE(result.value.currentTask);
    EXPECT_EQ(result.value.currentTask->Task().id, "floor");
    EXPECT_EQ(stack.Count(), 0);
}

TEST_F(ChooseTaskTest, LetsOthersFinishBeforeATapCounts) {
    Others others(handlers);
    Open();
    FramesUntil("present");
    Tap("0");
    FramesUntil("taken");
    Frames(5);
    EXPECT_FALSE(fiber.IsTerminated());
    fiber.Terminate();
    Frames(3);
    EXPECT_EQ(stack.Count(), 0) << "ended from outside it leaves nothing";

    others.closes = true;
    Open();
    FramesUntil("taken");
    Frames(3);
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_FALSE(result.value.currentTask);
}

TEST_F(ChooseTaskTest, CanBeClosedWhileShowingCompletedTasks) {
    Others others(handlers);
    Tree()->CompleteTask("floor");
    Open();
    FramesUntil("present");
    framework.viewPresentation.CloseAndDestroyView(List(), Animate::No);
    tree.DeleteDestroyed();  // the view was closed late in its frame
    FramesUntil("taken");
    Frames(3);
    EXPECT_TRUE(fiber.IsTerminated());
}

TEST_F(ChooseTaskTest, ShowsCompletedTasksBeforeTheNextButton) {
    Tree()->CompleteTask("floor");
    Tree()->CompleteTask("lamp");
    Open();
    EXPECT_EQ(Buttons(), "100 -CompleteEpisode ");
    const Text& share = *List().Root().FindNode("Bar/Share")->Find<Text>();
    EXPECT_EQ(share.Get(), "0%");
    Frames(40);
    EXPECT_EQ(share.Get(), "100%");
    EXPECT_EQ(Buttons(), "CompleteEpisode ");
    EXPECT_TRUE(Tree()->GetLastCompletedTaskIds().empty());
    Tap("CompleteEpisode");
    Frames(5);
    EXPECT_TRUE(result.value.didClickCompleteEpisode);
}

TEST_F(ChooseTaskTest, ClosesAfterTheVeryLastTask) {
    struct : ITaskEndOfContentProvider {
        bool IsEndOfContent() const override { return true; }
    } const lastEpisode;
    endOfContent.Register(lastEpisode);
    Play("A", "floor lamp");
    Open();
    EXPECT_EQ(Buttons(), "100 ");
    Frames(60);
    EXPECT_TRUE(fiber.IsTerminated());
    EXPECT_EQ(stack.Count(), 0);
}

// The list opens by itself after the first scene, but not if the next task has begun, which would
// then play twice.
TEST_F(ChooseTaskTest, ListStaysClosedIfTheNextTaskHasBegun) {
    struct Scene : IFlow {
        Routine Run() override {
            AddToLog("scene");
            for (;;) co_yield NextStep;
        }
    };
    struct : IPlayCutsceneFlowFactory {
        std::shared_ptr<IFlow> CreatePlayCutsceneFlow(std::shared_ptr<ITaskTree>,
                                                      const StoryTaskData&, int) override {
            return std::make_shared<Scene>();
        }
    } scenes;
    struct : IChosenTaskCompletedHandler {
        void HandleTaskCompleted(const std::string&, ITaskTree&, const std::string&) override {}
    } handler;
    ITaskFlowEvents events;
    IPlayCutsceneEvents played;
    ChooseTaskFlowFactory lists(services);
    const TaskFlowServices flowServices{lists, scenes, trees.taskEvents, events, handler, played};
    TaskFlowFactory factory(flowServices);
    FlowStack flows;
    TaskActionRunner runner;
    const LastTaskCompletedTaskFlowStarter starter(factory, played, flows, model, firstTasks,
                                                   runner);
    const auto step = [&] {
        for (int i = 0; i < 10; ++i) {
            flows.Step();
            Frame();
        }
    };
    const auto finish = [&](const char* task) {
        Tree()->CompleteTask(task);
        played.CutsceneCompleted.Raise({nullptr, Tree()->GetTaskFromId(task), Tree()});
    };

    Load({{"A", "a"}, {"B", "begin*, floor < begin"}});
    Play("B");
    finish("begin");
    flows.Push(factory.CreateTaskFlow(Tree(), *model.CurrentEpisode()));
    step();
    Tap("0");
    step();
    EXPECT_EQ(TakeLog(), "scene");
    runner.RunNextActionIfAvailable();
    EXPECT_EQ(flows.TraverseStack().size(), 1u);
    finish("floor");
    runner.RunNextActionIfAvailable();
    EXPECT_EQ(flows.TraverseStack().size(), 2u) << "the last task leads to the next episode";
}
