/*
 * Runs whole level sessions with steps that write a word to a shared log, then compares the log
 * with the expected order. A Course decides how the steps answer; the fixture registers a maker
 * for each kind of step and logs the session events between them. Run drives a new runner to its
 * end. The remaining tests cover the session data, the attempt clock and the composites with few
 * or no factories registered.
 */
#include "foundation/call_log.h"
#include "foundation/fibers/fiber.h"
#include "foundation/time/fake_calendar.h"
#include "level/session/ILevelAttemptViewController.h"
#include "level/session/LevelEndAction.h"
#include "level/session/LevelSessionRunner.h"
#include "level/session/MainFailedLevelFlow.h"

#include <gtest/gtest.h>

namespace {
// The word is taken by value because the coroutine keeps its parameters in its own frame, where a
// reference could dangle.
Routine SayIn(std::string word) {
    AddToLog(word);
    co_return;
}

template <class T> Routine SayAndAnswer(std::string word, T answer, EnumeratorResult<T> result) {
    AddToLog(word);
    result.value = answer;
    co_return;
}

// What happens in a session.
struct Course {
    // The defaults describe a session that is won without a refill, so a case names just the
    // fields in which it differs.
    LevelSessionResult result = LevelSessionResult::Won;
    bool hasLevel = true, needsLife = false, getsLife = false, leaves = false;
};

struct LoggingAttempt : ILevelAttemptFlow {
    explicit LoggingAttempt(const Course& course) : course(course) {}
    // Puts the destruction of the attempt into the log, which shows when the runner lets go of it.
    ~LoggingAttempt() override { AddToLog("gone"); }

    std::optional<LevelPlayingContext> TryLoadingNextAvailableLevel(
        ILevelSessionDataWriter&) override {
        // Without a level the session ends before SessionStarted is raised, and the log holds
        // nothing but the destructor's word.
        if (!course.hasLevel) return {};
        return LevelPlayingContext("main", "normal", "hard");
    }
    void Initialize(ILevelSessionDataWriter&) override {}
    Routine SetupAttempt(ILevelSessionDataWriter&) override { return SayIn("setup"); }
    Routine RunAnyAvailableTutorial() override { return SayIn("tutorial"); }
    Routine RunPrePlayerInteraction(const PreAttemptData&) override { return SayIn("boosters"); }
    Routine RunAttemptUntilFinalResult(ILevelSessionEvents&, ILevelSessionDataWriter&,
                                       IContinueFlowFactory&,
                                       EnumeratorResult<LevelSessionResult> result) override {
        return SayAndAnswer("play", course.result, result);
    }
    bool CompletedLevel() const override { return course.result == LevelSessionResult::Won; }
    Routine RunFailedLevel(IFailedLevelFlow&, ILevelSessionDataWriter&) override {
        return SayIn("failed");
    }
    Routine RunCompletedLevel(ICompletedLevelFlow&, ILevelSessionDataWriter&) override {
        return SayIn("completed");
    }
    Routine CleanUp() override { return SayIn("clean"); }

    const Course& course;
};

struct LoggingConsumer : ILevelSessionConsumer {
    explicit LoggingConsumer(const Course& course) : course(course) {}
    bool RequiresRefillBeforePlaying() const override { return course.needsLife; }
    Routine Refill(EnumeratorResult<bool> succeeded) override {
        return SayAndAnswer("refill", course.getsLife, succeeded);
    }
    void Consume() override { AddToLog("consume"); }
    void ReturnConsumeItem() override { AddToLog("return"); }
    const Course& course;
};

struct LoggingPreAttempt : ILevelFlowPreAttempt {
    explicit LoggingPreAttempt(const Course& course) : course(course) {}
    Routine Run(PreAttemptData&, ILevelSessionDataWriter&,
                EnumeratorResult<bool> wasAbandoned) override {
        return SayAndAnswer("choose", course.leaves, wasAbandoned);
    }
    const Course& course;
};

struct LoggingCompletedFlow : ICompletedLevelFlow {
    // The course is not needed here, but Maker constructs its products with one.
    explicit LoggingCompletedFlow(const Course&) {}
    void GiveRewards(const LevelPlayingContext& context) override {
        AddToLog("reward:" + context.Difficulty());
    }
    Routine Run(LevelPlayingContext, ILevelSessionDataWriter&,
                ILevelAttemptViewController&) override {
        return {};
    }
};

// Makes a Made for any context and passes on the reference to the fixture's course. The steps read
// it when they are called, so changing the course before a run is enough to change their answers.
template <class Factory, class Step, class Made> struct Maker : Factory {
    explicit Maker(const Course& course) : course(course) {}
    bool SupportsContext(const LevelPlayingContext&) const override { return true; }
    std::unique_ptr<Step> Create(const LevelPlayingContext&) override {
        return std::make_unique<Made>(course);
    }
    const Course& course;
};

struct SessionTest : testing::Test {
    SessionTest() {
        system.attemptFlowFactory.Register(attempts);
        system.consumerFactory.Register(consumers);
        system.preAttemptFactory.Register(preAttempts);
        system.completedFactory.Register(completedFlows);
        const auto listen = [this](Event<const ILevelSessionData&>& event, const char* name) {
            // The connections are stored so that they last as long as the fixture. The name is
            // captured by value, as the lambda outlives this call.
            heard.push_back(event.Connect([name](const ILevelSessionData&) { AddToLog(name); }));
        };
        listen(events.SessionStarted, "SessionStarted");
        listen(events.AbandonedPreAttempt, "AbandonedPreAttempt");
        listen(events.AttemptStarted, "AttemptStarted");
        listen(events.FinalResult, "FinalResult");
        listen(events.SessionEnded, "SessionEnded");
    }

    LevelSessionResultData Run() {
        // The runner is local, so it is destroyed before the caller reads the log, and the
        // attempt's last word is included.
        const auto runner = system.Create();
        EnumeratorResult<LevelSessionResultData> result;
        Fiber(runner->Run(result), FiberBucket::Manual).StepUntilTerminated();
        return result;
    }

    // Declared before the makers, which hold references to it.
    Course course;
    Maker<ILevelAttemptFlowFactory, ILevelAttemptFlow, LoggingAttempt> attempts{course};
    Maker<ILevelSessionConsumerFactory, ILevelSessionConsumer, LoggingConsumer> consumers{course};
    Maker<ILevelFlowPreAttemptFactory, ILevelFlowPreAttempt, LoggingPreAttempt> preAttempts{course};
    Maker<ILevelCompletedFlowFactory, ICompletedLevelFlow, LoggingCompletedFlow> completedFlows{
        course};
    ILevelSessionEvents events;
    LevelSessionRunnerSystem system{events};
    std::vector<Connection> heard;
};
}  // namespace

TEST_F(SessionTest, GoesThroughItsStepsAndLeavesNothingBehind) {
    using enum LevelSessionResult;
    // The steps shared by the sessions that reach play. A life is consumed only after the player
    // has chosen to go on, and before the attempt starts.
    const std::string attempt =
        "SessionStarted choose consume AttemptStarted setup tutorial boosters play FinalResult ";
    // Leaving early skips consume, clean and SessionEnded. After play, clean and SessionEnded
    // follow whatever the result; only a win returns the life and gives the reward, and an
    // abandoned level runs neither the failed nor the completed step.
    const struct {
        Course course;
        LevelSessionResult result;
        std::string steps;
    } cases[] = {
        {{.hasLevel = false}, LeftPreAttempt, "gone"},
        {{.needsLife = true}, LeftPreAttempt, "SessionStarted refill gone"},
        {{.leaves = true}, LeftPreAttempt, "SessionStarted choose AbandonedPreAttempt gone"},
        {{.result = Won}, Won, attempt + "return reward:hard completed clean SessionEnded gone"},
        {{.result = Failed}, Failed, attempt + "failed clean SessionEnded gone"},
        {{.result = Abandoned}, Abandoned, attempt + "clean SessionEnded gone"},
    };
    for (const auto& one : cases) {
        // Copies into the object the makers refer to; pointing them at another course is not
        // possible.
        course = one.course;
        const LevelSessionResultData ended = Run();
        EXPECT_EQ(TakeLog(), one.steps);
        EXPECT_EQ(ended.sessionResult, one.result);
        EXPECT_EQ(ended.data->CompletedLevel(), one.result == Won);
    }
    // Replaces the whole course, so the Abandoned result of the last case goes back to the default
    // Won.
    course = {.needsLife = true, .getsLife = true};
    EXPECT_EQ(Run().sessionResult, Won);
    EXPECT_TRUE(TakeLog().starts_with("SessionStarted refill choose consume"));
}

TEST_F(SessionTest, HasAnIdAndKeepsOneValueOfEachType) {
    const auto data = Run().data;
    const std::string id = data->SessionId();
    // The length of a UUID in text form: 32 digits and 4 hyphens.
    EXPECT_EQ(id.size(), 36u);
    Run();
    // The same data object now gives another id. It reads the id of the current session, so code
    // that needs the earlier one has to keep a copy of the string, as done above.
    EXPECT_NE(data->SessionId(), id);
    TakeLog();

    LevelSessionData written(system.levelSessionId);
    written.AddCustomData<int>(std::make_shared<int>(1));
    EXPECT_EQ(*written.GetCustomData<int>(), 1);
    // The const counts as part of the type here, so a value must be asked for with exactly the
    // type it was added with. Plain typeid would not tell the two apart.
    EXPECT_EQ(written.GetCustomData<const int>(), nullptr);
    EXPECT_THROW(written.AddCustomData<int>(std::make_shared<int>(2)), std::logic_error);
}

TEST(AttemptTimeClock, CountsWholeSecondsSinceItsStart) {
    FakeCalendar calendar(DateTime::On(2026, 6, 1));
    AttemptTimeClock clock;
    EXPECT_EQ(clock.GetSecondsPlayed(), 0);
    clock.StartAttemptTimeClock();
    // The 2.9 seconds are cut off to 2, not rounded to 3.
    calendar.now = calendar.now + TimeSpan::FromSeconds(2.9);
    EXPECT_EQ(clock.GetSecondsPlayed(), 2);
}

TEST(LevelSteps, DoNothingWithoutARegisteredFactory) {
    const LevelPlayingContext context("VideoMatchLevel");
    ILevelSessionEvents events;
    LevelSessionRunnerSystem system(events);
    // Registers itself in the composite for failed levels through its constructor. The attempt and
    // continue composites stay empty.
    MainFailedLevelFlowFactory mainLevels(system.failedFlowFactory);
    EXPECT_FALSE(system.attemptFlowFactory.SupportsContext(context));
    EXPECT_EQ(system.attemptFlowFactory.Create(context), nullptr);
    EXPECT_FALSE(system.continueFactory.SupportsContext(context));
    EXPECT_TRUE(system.failedFlowFactory.SupportsContext(context));

    LevelSessionData data(system.levelSessionId);
    struct NoView : ILevelAttemptViewController {
        // A step that touched the view's node would throw and so be noticed.
        Node& ViewTransform() override { throw std::logic_error("There is no view"); }
        Routine AnimateIn() override { return {}; }
        Routine AnimateOut() override { return {}; }
        Routine CleanUp() override { return {}; }
        void* FindComponentByCast(Cast) override { return nullptr; }
    } view;
    // Runs the routine to its end within the call. The flows below are temporaries that live until
    // the full expression ends, so they still exist while their routines run.
    const auto run = [](Routine routine) {
        Fiber(std::move(routine), FiberBucket::Manual).StepUntilTerminated();
    };
    EnumeratorResult<ContinueResult> canContinue;
    // Unlike the attempt composite, which returns null, this one still creates a flow, and its
    // answer is to quit.
    run(system.continueFactory.Create(context)->Run(data, view, canContinue));
    EXPECT_EQ(canContinue.value.continueAction, ContinueLevelAction::Quit);

    // A lost main level leads to the view before it.
    run(system.failedFlowFactory.Create(context)->Run(data, view));
    // This context gets a flow that leaves the data untouched. The check has to come before the
    // main level is run, because both runs write to the same data.
    EXPECT_EQ(data.GetCustomData<LevelEndActionResult>(), nullptr);
    run(system.failedFlowFactory.Create(LevelPlayingContext("Main"))->Run(data, view));
    EXPECT_EQ(data.GetCustomData<LevelEndActionResult>()->endAction,
              LevelEndAction::DirectlyToPrePlay);
}
