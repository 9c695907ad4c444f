/*
 * Checks the loop that plays level sessions one after another and decides after each where to go.
 * The flow's neighbours are small classes that write a word to a shared log, and scripted sessions
 * hand back a result and an end action. Play starts the flow, steps the fibers until the flow
 * stack is empty and returns the log, so the order of steps is compared as one string. A table
 * covers the decision by itself, and the last tests cover starts that a minigame or a scene has a
 * say in.
 */
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/flows/flow_stack.h"
#include "level/flow/ILevelFlowNeighbours.h"
#include "level/flow/MainLevelsSystem.h"
#include "level/flow/PlayLevelAction.h"
#include "level/next/ILevelInfoFetcher.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelSessionRunner.h"
#include "level/session/ILevelTransitionsController.h"
#include "level/session/LevelSessionData.h"
#include "level/view/ILevelBackground.h"
#include "logging_views.h"
#include "mainflow/IPauseBlurController.h"
#include "story/cutscenes/stage.h"

#include <gtest/gtest.h>

namespace {
// Takes the word by value, because a coroutine may run after the caller's string is gone, and a
// reference would then dangle.
Routine SayFrom(std::string word) {
    AddToLog(word);
    co_return;
}

struct NoLevels : ILevelInfoFetcher {
    bool CanFetchLevelInfo() const override { return true; }
    std::shared_ptr<ILevelInfo> GetInfoForCurrentAvailableLevel() override { return nullptr; }
};

struct LoggingTransitions : ILevelTransitionsController {
    // Kept as a weak pointer, so that a test can see whether the owner is gone once the flow has
    // ended.
    void Reset(std::weak_ptr<IFullScreenOwner> owner) override { fullScreenOwner = owner; }
    Routine TransitionOutAtPreAttempt() override { return SayFrom("back"); }
    Routine TransitionInToLevel(LevelPlayingContext) override { return SayFrom("in"); }
    Routine TransitionOutOfLevel() override { return SayFrom("home"); }
    Routine TransitionBetweenTwoLevels(LevelPlayingContext current, LevelPlayingContext) override {
        // Names the level that is being left, not the next one. The context "Main" appears in the
        // log as "main".
        return SayFrom("from:" + current.FlowContext());
    }
    Routine RemoveAnyOngoingTransition() override { return SayFrom("uncover"); }
    Routine EnsureGameScreen() override { return SayFrom("take"); }
    Routine RemoveGameScreen() override { return SayFrom("give"); }
    void DontRemoveNextExitTransition() override { AddToLog("keep"); }
    std::weak_ptr<IFullScreenOwner> fullScreenOwner;
};

struct Background : ILevelBackground {
    bool HasBackground() const override { return true; }
    bool DoesCurentBackgroundRequireResetting() const override { return requiresResetting; }
    void CreateAndShowBackground(IGameViewContentAssets*) override {}
    void UpdateVisuals(const LevelPlayingContext&) override {}
    Routine RemoveBackground(bool, bool) override { return SayFrom("background-goes"); }
    Routine WaitUntilFullyLoaded() override { return {}; }
    bool requiresResetting = false;
};

struct NoPauseBlur : IPauseBlurController {
    void GeneratePauseImage(ExcludeCharacter) override {}
};

struct Outcome : ILevelFeatureOutcome {
    bool ShouldShowFeatureOutcome() const override { return true; }
    bool HasPrize() const override { return hasPrize; }
    Routine ShowFeatureOutcome() override { return SayFrom("outcome"); }
    // Matters on the way to the tasks, where the outcome is shown only if there is a prize.
    bool hasPrize = false;
};

struct Tasks : ILevelFlowTaskInitializer {
    void InitializeTaskFlow() override { AddToLog("tasks"); }
};

// Sessions with these results, one after another.
struct Sessions : ILevelSessionRunnerFactory {
    struct Session {
        LevelSessionResult result;
        // When empty, the session data keeps whatever end action it starts with.
        std::optional<LevelEndAction> endAction;
    };

    struct Runner : ILevelSessionRunner {
        explicit Runner(Session session) : session(session) {}
        Routine Run(EnumeratorResult<LevelSessionResultData> endResult) override {
            static const LevelSessionIdContainer id;
            const auto data = std::make_shared<LevelSessionData>(id);
            data->SetContext(LevelPlayingContext("Main"));
            if (session.endAction) SetEndAction(*data, *session.endAction);
            // The result is handed over through the parameter, and it has to be there before the
            // routine ends.
            endResult.value = {session.result, data};
            co_return;
        }
        const Session session;
    };

    std::unique_ptr<ILevelSessionRunner> Create() override {
        // Throws if the flow begins more sessions than the test has scripted.
        const Session next = sessions.at(begun++);
        return std::make_unique<Runner>(next);
    }
    std::vector<Session> sessions;
    std::size_t begun = 0;
};

struct LevelFlowTest : testing::Test {
    // Can be called repeatedly in one test, since it replaces the script and TakeLog empties the
    // log.
    std::string Play(std::vector<Sessions::Session> wanted) {
        sessions.sessions = std::move(wanted);
        sessions.begun = 0;
        levels.levelFlowStarter.StartNextLevel();
        // The limit keeps a flow that never ends from hanging the test. The check below then
        // reports it.
        for (int i = 0; i < 20 && flowStack.Top(); ++i) FiberCtrl::Step();
        EXPECT_EQ(flowStack.Top(), nullptr);
        // Fails if the flow stopped before all scripted sessions were played.
        EXPECT_EQ(sessions.begun, sessions.sessions.size());
        return TakeLog();
    }

    NoLevels fetcher;
    LoggingTransitions transitions;
    Background background;
    Outcome outcome;
    Tasks tasks;
    NoPauseBlur blur;
    Sessions sessions;
    ITaskFlowEvents taskFlowEvents;
    FlowStack flowStack;
    // Declared last because it is built from the members above, and so it is also destroyed before
    // them.
    MainLevelsSystem levels{tasks,     fetcher,        sessions, transitions, background,
                            flowStack, taskFlowEvents, outcome,  blur};
};

// Ends a script: leaving before the attempt leads out of the flow for nearly every end action,
// including the default one.
constexpr Sessions::Session left{LevelSessionResult::LeftPreAttempt, {}};
}  // namespace

TEST(LevelFlow, DecidesByResultAndEndAction) {
    using enum LevelFlowDecision;
    // Each row is indexed by the number of the end action, so the columns must follow the order of
    // that enum. A won level with action 3, Home, goes home, while a failed one with action 1,
    // TryAgain, gives NextLevel.
    const std::pair<LevelSessionResult, std::vector<LevelFlowDecision>> rows[] = {
        // Undefined, TryAgain, NextLevel, Home, GoToTasks, DirectlyToPrePlay
        {LevelSessionResult::LeftPreAttempt,
         {BackToPreAttempt, BackToPreAttempt, BackToPreAttempt, BackToPreAttempt, BackToPreAttempt,
          PreGameView}},
        {LevelSessionResult::Abandoned, std::vector(6, Home)},
        {LevelSessionResult::Won, {NextLevel, NextLevel, NextLevel, Home, Tasks, NextLevel}},
        {LevelSessionResult::Failed, {Home, NextLevel, Home, Home, Home, PreGameView}},
    };
    for (const auto& [result, decisions] : rows)
        for (int action = 0; action < 6; ++action)
            EXPECT_EQ(DecideAfterSession(result, LevelEndAction(action)),
                      decisions[std::size_t(action)])
                << int(result) << " " << action;
}

TEST_F(LevelFlowTest, GoesFromSessionToSessionUntilThePlayerLeaves) {
    using enum LevelSessionResult;
    using enum LevelEndAction;
    // The won level adds "from:main outcome", the failed one goes back to the view before the game
    // with just "outcome", and leaving adds "back".
    EXPECT_EQ(Play({{Won, NextLevel}, {Failed, DirectlyToPrePlay}, left}),
              "from:main outcome outcome back");
    EXPECT_EQ(Play({{Won, Home}}), "outcome home");
    EXPECT_EQ(Play({{Failed, Home}}), "outcome home");
    // An abandoned level goes home without showing an outcome.
    EXPECT_EQ(Play({{Abandoned, Undefined}}), "home");
    EXPECT_EQ(Play({{Won, GoToTasks}}), "home tasks");
    EXPECT_EQ(Play({{Won, {}}}), "outcome home");  // a session without an end action
    // The same script as two calls above now shows the outcome before going to the tasks.
    outcome.hasPrize = true;
    EXPECT_EQ(Play({{Won, GoToTasks}}), "outcome home tasks");

    // If the background has to be reset, replaying after a failure takes the transition between
    // two levels as well, which adds "from:main outcome".
    background.requiresResetting = true;
    EXPECT_EQ(Play({{Failed, DirectlyToPrePlay}, left}), "outcome from:main outcome back");
    // Nothing may keep the screen owner alive after the flow has ended.
    EXPECT_TRUE(transitions.fullScreenOwner.expired());
}

// The first win goes home although its session asks for the next level. That uses the override up,
// so the same session moves on in the second call.
TEST_F(LevelFlowTest, AnOverrideHoldsForOneSession) {
    levels.levelEndActionOverride.SetOverride(LevelEndAction::Home);
    EXPECT_EQ(Play({{LevelSessionResult::Won, LevelEndAction::NextLevel}}), "outcome home");
    EXPECT_EQ(Play({{LevelSessionResult::Won, LevelEndAction::NextLevel}, left}),
              "from:main outcome back");
}

TEST_F(LevelFlowTest, StartsOnlyIfNoMinigameStartsInstead) {
    struct Minigame : IExternalLevelFlowStarter {
        bool TryStartNextLevel() override {
            AddToLog("asked");
            return starts;
        }
        bool starts = true;
    } minigame;
    // A minigame that accepts the start keeps the flow from being put on the stack at all.
    levels.externalLevelFlowStarterRegistry.Register(minigame);
    levels.levelFlowStarter.StartNextLevel();
    EXPECT_EQ(flowStack.Top(), nullptr);
    EXPECT_EQ(TakeLog(), "asked");

    minigame.starts = false;
    sessions.sessions = {left};
    // Two starts in a row, by the event and by a direct call, leave one flow on the stack and ask
    // the minigame only once.
    taskFlowEvents.PlayLevelClicked.Raise();
    levels.levelFlowStarter.StartNextLevel();
    EXPECT_EQ(flowStack.TraverseStack().size(), 1u);
    EXPECT_EQ(TakeLog(), "asked");
}

TEST_F(LevelFlowTest, AScenePlaysALevelUnlessThePlayerIsFurther) {
    struct Progress : IMainProgressionModel {
        int GetProgress() const override { return 4; }
    } progress;
    LoggingViews curtains;
    PlayLevelActionLogic logic(levels.levelFlowStarter, flowStack, curtains, transitions, progress);
    SceneStage scenes;
    // The player's progress is 4. A limit of 4 still plays the level, 3 skips it because the
    // player is further, and -1 means no limit.
    const struct {
        int maxProgression;
        bool plays;
    } cases[] = {{-1, true}, {4, true}, {3, false}};
    for (const auto& [maxProgression, plays] : cases) {
        sessions.sessions = {left};
        sessions.begun = 0;
        PlayLevelActionData data;
        data.MaxProgression = maxProgression;
        ActionRun run = scenes.RunOf(data);
        const Fiber fiber(logic.Run(data, run));
        // A skipped level lets the action finish at once, while a played one keeps the scene
        // waiting until the flow is over.
        EXPECT_EQ(fiber.IsTerminated(), !plays);
        for (int i = 0; i < 20 && !fiber.IsTerminated(); ++i) FiberCtrl::Step();
        EXPECT_TRUE(fiber.IsTerminated() && !flowStack.Top());
        // The flag counts as 1 or 0 here, so a skipped level must not begin a session.
        EXPECT_EQ(sessions.begun, plays);
        // A played level first keeps the exit transition and only then uncovers the screen. A
        // skipped one still uncovers it, so the scene isn't left behind a transition.
        EXPECT_TRUE(TakeLog().starts_with(plays ? "keep uncover " : "uncover"));
    }
}
