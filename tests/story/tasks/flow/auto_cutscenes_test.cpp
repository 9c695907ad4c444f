#include "foundation/call_log.h"
#include "foundation/flows/flow.h"
#include "mainflow/IMainFlowEvents.h"
#include "story/episodes/model/StoryPlayer.h"
#include "story/tasks/flow/AutoCutsceneRunner.h"
#include "story/tasks/flow/IPlayCutsceneEvents.h"
#include "story/tasks/flow/IPlayCutsceneFlowFactory.h"
#include "story/tasks/flow/IStoryBeginning.h"
#include "story/tasks/flow/TaskActionRunner.h"
#include "story/tasks/flow/TaskHandlerRegistries.h"
#include "story/tasks/model/ITaskTree.h"
#include "ui/views/canvas/IViewFocusAnimatorController.h"

#include <gtest/gtest.h>

namespace {
struct AutoCutscenesTest : testing::Test,
                           StoryPlayer,
                           IPlayCutsceneFlowFactory,
                           IViewFocusAnimatorController {
    AutoCutscenesTest() : StoryPlayer({{"A", "floor, begin*, then* < begin, lamp < then"}}) {
        runner.SetCutsceneFactory(*this);
        Play("A");
        TakeLog();
    }

    struct Scene : IFlow {
        Scene(AutoCutscenesTest& test, std::shared_ptr<ITaskTree> tree, std::string task)
            : test(test), tree(std::move(tree)), task(std::move(task)) {}
        Routine Run() override {
            AddToLog(task);
            if (!test.canBePlayed) co_return;
            co_yield NextStep;
            tree->CompleteTask(task);
            co_yield test.scenes.PostRun.InvokeAll({});
            test.scenes.CutsceneCompleted.Raise({});
        }
        AutoCutscenesTest& test;
        const std::shared_ptr<ITaskTree> tree;
        const std::string task;
    };
    std::shared_ptr<IFlow> CreatePlayCutsceneFlow(std::shared_ptr<ITaskTree> tree,
                                                  const StoryTaskData& task, int) override {
        return std::make_shared<Scene>(*this, std::move(tree), task.id);
    }
    void StartEnterAnimationsForView(IView&) override {}
    void StartExitAnimationsForView(IView&) override {}
    void DisableNextPushAndPop() override { AddToLog("still"); }

    bool canBePlayed = true;
    IPlayCutsceneEvents scenes;
    IMainFlowEvents mainFlow;
    StoryBeginning beginning;
    AutoCutsceneRunner runner{model, scenes, trees.factory, *this, mainFlow, beginning};
};
}  // namespace

TEST_F(AutoCutscenesTest, PlayOneAfterAnother) {
    Finish(scenes.PostRun.InvokeAll({}));
    EXPECT_EQ(TakeLog(), "still") << "the views below another scene wait for the first one";
    EXPECT_TRUE(runner.WillRun());
    Finish(runner.Run());
    EXPECT_EQ(TakeLog(), "begin then");
    EXPECT_FALSE(runner.WillRun());
    Tree()->UncompleteTask("then");
    Finish(scenes.PostRun.InvokeAll({}));
    EXPECT_EQ(TakeLog(), "still") << "it listens again";
}

TEST_F(AutoCutscenesTest, WaitForTheScreenWhenOneCantBePlayed) {
    canBePlayed = false;
    for (int pass = 0; pass < 3; ++pass) Finish(runner.Run());
    EXPECT_EQ(TakeLog(), "begin");
    canBePlayed = true;
    mainFlow.MainFlowResumed.Raise();
    Finish(runner.Run());
    EXPECT_EQ(TakeLog(), "begin then");
}

TEST_F(AutoCutscenesTest, AreSkippedInRunsWithoutAPlayer) {
    const SkippedStoryBeginning behind;
    AutoCutsceneRunner unseen(model, scenes, trees.factory, *this, mainFlow, behind);
    unseen.SetCutsceneFactory(*this);
    EXPECT_FALSE(unseen.WillRun());
    Finish(unseen.Run());
    EXPECT_EQ(TakeLog(), "");
    EXPECT_TRUE(Tree()->IsTaskCompleted("then"));
    Tree()->UncompleteTask("then");
    unseen.MarkDirty();
    Finish(unseen.Run());
    EXPECT_EQ(TakeLog(), "then") << "what comes later is played";
}

TEST(TaskActionRunner, KeepsOnlyTheLastAction) {
    TaskActionRunner runner;
    runner.RunNextActionIfAvailable();
    runner.ScheduleAction([] { AddToLog("first"); });
    runner.ScheduleAction([&] {
        AddToLog("second");
        runner.ScheduleAction([] { AddToLog("third"); });
    });
    runner.RunNextActionIfAvailable();
    runner.RunNextActionIfAvailable();
    EXPECT_EQ(TakeLog(), "second");
}

TEST(TaskHandlers, AreCalledOnceInTheirOrder) {
    struct Handler : IChosenTaskCompletedHandler {
        explicit Handler(const char* name) : name(name) {}
        void HandleTaskCompleted(const std::string&, ITaskTree&, const std::string&) override {
            AddToLog(name);
        }
        const char* const name;
    } first("first"), second("second");
    ChosenTaskCompletedHandlerRegistry handlers;
    for (Handler* const handler : {&first, &second, &first}) handlers.Register(*handler);
    StoryPlayer player({{"A", "floor"}});
    player.Play("A");
    handlers.HandleTaskCompleted("A", *player.Tree(), "floor");
    EXPECT_EQ(TakeLog(), "first second");
}
