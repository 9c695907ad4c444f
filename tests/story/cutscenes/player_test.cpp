#include "foundation/captured_output.h"
#include "foundation/console/commands.h"
#include "foundation/time/clock.h"
#include "story/cutscenes/CutsceneCommands.h"
#include "story/transitions/ITransitionController.h"
#include "test_actions.h"

#include <algorithm>
#include <gtest/gtest.h>
#include <malloc.h>

namespace {
// Turns "Work time: 1; StopSkip" into the text of a scene.
std::string SceneOf(std::string_view records) {
    std::string text = "{ groups: [{ actions: [";
    while (!records.empty()) {
        const std::string_view record = records.substr(0, records.find("; "));
        const std::size_t type = std::min(record.find(' '), record.size());
        text += Format("{{ _type_: \"{0}\", {1} }}, ", record.substr(0, type), record.substr(type));
        records.remove_prefix(std::min(record.size() + 2, records.size()));
    }
    std::replace(text.begin(), text.end(), '\'', '"');
    return text + "] }] }";
}

struct OneCurtain : ITransitionController {
    bool isDown = false;
    int timesTaken = 0;

    Routine ShowTransitionView(TransitionViewType, std::string, std::string, Animate) override {
        return {};
    }
    Routine ShowTransitionView(TransitionLocation, std::string, std::string, Animate) override {
        return {};
    }
    Routine RemoveTransitionView(TransitionViewType, Animate, MoveToFront) override { return {}; }
    Routine RemoveAllTransitionViewExcept(TransitionViewType, Animate) override { return {}; }
    Routine RemoveAllTransitionViews(Animate) override {
        ++timesTaken;
        co_return;
    }
    bool HasActiveTransitionView() const override { return isDown; }
    bool IsAnimatingTransition() const override { return false; }
};

class PlayerTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterTestActions(); }
    PlayerTest() { frameClock = {.step = 0.25f}; }
    ~PlayerTest() override { frameClock = {}; }

    // What the command prints for these records, with "; " instead of new lines, or its error.
    std::string Play(const std::string& records, const std::string& arguments = "") {
        stage.texts["scene"] = SceneOf(records);
        CapturedOutput output(stdout);
        Fiber fiber(commands.Run("Cutscene.Play scene " + arguments), FiberBucket::Manual);
        for (int frames = 0; fiber.Step() && frames < 100; ++frames) ++frameClock.frame;
        std::string lines = output.Take() + commands.Failure();
        for (std::size_t at = 0; (at = lines.find('\n', at)) != lines.npos;)
            lines.replace(at, 1, at + 1 == lines.size() ? "" : "; ");
        return lines;
    }

    TestStage stage;
    Commands commands;
    OneCurtain curtain;
    CutsceneCommands cutsceneCommands{commands, stage.system.factory, stage.system.skipController,
                                      curtain};
};
}  // namespace

TEST_F(PlayerTest, RecordsRunInTheExpectedFrames) {
    struct Case {
        const char* what;
        const char* records;
        const char* arguments;
        const char* lines;
    };
    const Case cases[] = {
        {"Records that need no frame take none", "Work; Work parallel: true", "",
         "0 prepare 0 Work; 0 run 0 Work; 0 end 0 Work; 0 prepare 1 Work; 0 run 1 Work; "
         "0 end 1 Work; "
         "2 clean 0 Work; 2 clean 1 Work"},
        {"A sync point waits for all parallel records",
         "Work time: 0.25, parallel: true; Work time: 0.75, parallel: true; "
         "Work time: 0.5, parallel: true; ParallelActionSyncPointActionData; Work",
         "",
         "0 prepare 0 Work; 0 prepare 1 Work; 0 prepare 2 Work; 0 run 0 Work; 0 run 1 Work; "
         "0 run 2 Work; "
         "1 end 0 Work; "
         "2 end 2 Work; "
         "3 end 1 Work; "
         "4 prepare 4 Work; "
         "5 run 4 Work; 5 end 4 Work; "
         "6 clean 0 Work; 6 clean 1 Work; 6 clean 2 Work; 6 clean 4 Work"},
        {"The record after a parallel one is prepared at once, and runs a frame later",
         "Work time: 0.25, parallel: true; Work time: 0.5", "",
         "0 prepare 0 Work; 0 prepare 1 Work; 0 run 0 Work; "
         "1 run 1 Work; 1 end 0 Work; "
         "3 end 1 Work; "
         "4 clean 0 Work; 4 clean 1 Work"},
        {"Records that still run at the end are rushed",
         "Work time: 9, parallel: true; WaitAction duration: 0.25", "",
         "0 prepare 0 Work; 0 prepare 1 WaitAction; 0 run 0 Work; "
         "1 run 1 WaitAction; "
         "2 end 1 WaitAction; 2 skip 0 Work; 2 end 0 Work; "
         "3 clean 0 Work; 3 clean 1 WaitAction"},
        {"and cut short if that takes too long",
         "Work frames: 9, parallel: true; WaitAction duration: 0.25", "",
         "0 prepare 0 Work; 0 prepare 1 WaitAction; 0 run 0 Work; "
         "1 run 1 WaitAction; "
         "2 end 1 WaitAction; 2 skip 0 Work; 2 end 0 Work; "
         "3 clean 0 Work; 3 clean 1 WaitAction"},
        {"A skip ends any wait and goes on to the next stop, with parallel records one by one",
         "WaitAction duration: 99999; Work time: 1, parallel: true; StopSkip; "
         "WaitAction duration: 0.25",
         "skip=2",
         "0 prepare 0 WaitAction; 0 run 0 WaitAction; "
         "2 skip 0 WaitAction; 2 end 0 WaitAction; 2 prepare 1 Work; 2 skip 1 Work; "
         "2 run 1 Work; 2 end 1 Work; 2 stop 2 StopSkip; 2 prepare 2 StopSkip; "
         "2 run 2 StopSkip; 2 end 2 StopSkip; 2 prepare 3 WaitAction; 2 run 3 WaitAction; "
         "3 end 3 WaitAction; "
         "4 clean 0 WaitAction; 4 clean 1 Work; 4 clean 2 StopSkip; 4 clean 3 WaitAction"},
        {"The button is there from frame 1, but not while something can't be skipped",
         "Work fixed: true, time: 1; WaitAction duration: 0.25", "skip=2",
         "0 prepare 0 Work; 0 run 0 Work; "
         "4 end 0 Work; 4 prepare 1 WaitAction; 4 run 1 WaitAction; "
         "5 end 1 WaitAction; "
         "6 clean 0 Work; 6 clean 1 WaitAction"},
        {"A skip stops at a change of the place", "WaitAction duration: 1; Place time: 0.25",
         "skip=2",
         "0 prepare 0 WaitAction; 0 run 0 WaitAction; "
         "2 skip 0 WaitAction; 2 end 0 WaitAction; 2 stop 1 Place; 2 prepare 1 Place; "
         "2 run 1 Place; "
         "3 end 1 Place; "
         "4 clean 0 WaitAction; 4 clean 1 Place"},
        {"and gives frames to records that wait for something outside",
         "Work frames: 4; WaitAction duration: 1", "skip=2",
         "0 prepare 0 Work; 0 run 0 Work; "
         "2 skip 0 Work; "
         "4 end 0 Work; 4 prepare 1 WaitAction; 4 skip 1 WaitAction; 4 run 1 WaitAction; "
         "4 end 1 WaitAction; "
         "5 clean 0 Work; 5 clean 1 WaitAction"},
        {"If a condition doesn't hold, there is only the clean-up",
         "Work Condition: [{ _type_: 'Choice', holds: true }, { _type_: 'Choice' }]; "
         "Work Condition: [{ _type_: 'Weather' }]; "
         "Work Condition: [{ _type_: 'Choice', holds: true }]",
         "",
         "0 prepare 2 Work; 0 run 2 Work; 0 end 2 Work; "
         "2 clean 0 Work; 2 clean 1 Work; 2 clean 2 Work"},
        {"\"from\" rushes through the first records; those that don't run aren't counted",
         "Comment; Work Condition: [{ _type_: 'Choice' }]; Work time: 1; "
         "WaitAction duration: 1; WaitAction duration: 0.25",
         "from=2",
         "0 prepare 2 Work; 0 skip 2 Work; 0 run 2 Work; 0 end 2 Work; 0 prepare 3 WaitAction; "
         "0 skip 3 WaitAction; 0 run 3 WaitAction; 0 end 3 WaitAction; 0 prepare 4 WaitAction; "
         "0 run 4 WaitAction; "
         "1 end 4 WaitAction; "
         "2 clean 1 Work; 2 clean 2 Work; 2 clean 3 WaitAction; 2 clean 4 WaitAction"},
        {"Of solo records, only one runs at a time",
         "Solo time: 9, parallel: true; WaitAction duration: 0.25; Solo parallel: true", "",
         "0 prepare 0 Solo; 0 prepare 1 WaitAction; 0 run 0 Solo; "
         "1 run 1 WaitAction; "
         "2 end 1 WaitAction; 2 end 0 Solo; 2 prepare 2 Solo; 2 run 2 Solo; 2 end 2 Solo; "
         "3 clean 0 Solo; 3 clean 1 WaitAction; 3 clean 2 Solo"},
        {"Unknown records are left out", "Firework colour: 'red'; Work", "",
         "0 prepare 1 Work; 0 run 1 Work; 0 end 1 Work; "
         "2 clean 1 Work"},
    };
    for (const auto& [what, records, arguments, lines] : cases)
        EXPECT_EQ(Play(records, arguments), lines) << what;
    EXPECT_EQ(undone.interrupted, "0 by 2");
    EXPECT_EQ(Play("", "skip=-1"), "-1 is below 0");
}

TEST_F(PlayerTest, SkipNotifiesListeners) {
    const auto scene = stage.Scene(SceneOf("Work time: 1; Work fixed: true; StopSkip"));
    std::string heard;
    const Connection events[] = {scene->OnSkipRequested.Connect([&] { heard += "skip "; }),
                                 scene->OnStopSkip.Connect([&](const ActionData& at) {
                                     heard +=
                                         Format("stop {0} ", scene->Data()->GetActionIndex(at));
                                 }),
                                 scene->OnComplete.Connect([&] { heard += "complete"; })};
    Fiber fiber(::Run(scene), FiberBucket::Manual);
    ISkipController& button = stage.system.skipController;
    button.RequestSkip();
    while (!button.SkipEnabled()) ASSERT_TRUE(fiber.Step());
    EXPECT_FALSE(scene->WasSkipped());
    button.RequestSkip();
    EXPECT_EQ(scene->GetCurrentActionProgression<WorkData>(), 1);
    EXPECT_EQ(scene->GetTotalActionCount<ActionData>(), 3);
    EXPECT_EQ(scene->GetLastActionOfType<WorkData>(), scene->Data()->GetActionAtIndex(1));
    while (fiber.Step()) {
    }
    EXPECT_TRUE(scene->WasSkipped());
    EXPECT_FALSE(button.SkipEnabled());
    EXPECT_EQ(heard, "skip stop 1 complete");
}

// Ending the fiber in any frame also undoes parallel records, and releases the skip button.
TEST_F(PlayerTest, CancellingTheFiberUndoesAllRecords) {
    const std::string text = SceneOf(
        "Work time: 9, parallel: true; Solo time: 1, parallel: true; Work time: 0.5; "
        "ParallelActionSyncPointActionData; Work time: 1");
    int steps = 0;
    for (bool goesOn = true; goesOn; ++steps) {
        const auto scene = stage.Scene(text);
        {
            Fiber fiber(scene->Run(), FiberBucket::Manual);
            for (int i = 0; i < steps && goesOn; ++i) goesOn = fiber.Step();
            if (steps == 3) EXPECT_EQ(undone.runs, 3);
        }
        EXPECT_EQ(undone.runs, 0) << steps;
        EXPECT_EQ(undone.prepared, 0) << steps;
        ISkipController& button = stage.system.skipController;
        EXPECT_FALSE(button.SkipEnabled());
        button.SetSkipEnabled(true);
        button.RequestSkip();
        button.SetSkipEnabled(false);
        EXPECT_FALSE(scene->WasSkipped())
            << "after " << steps << " steps it still reacts to the button";
    }
    EXPECT_GT(steps, 40);
}

// A record may end its own scene, for example by switching to another screen.
TEST_F(PlayerTest, MayBeEndedByItsOwnRecord) {
    auto scene = stage.Scene(SceneOf("Work time: 9, parallel: true; Work; Work"));
    Fiber fiber(scene->Run(), FiberBucket::Manual);
    int runs = 0;
    const Connection ending =
        scene->ActionPhaseChanged.Connect([&](ActionPhase moment, const ActionRun& run) {
            runs += moment == ActionPhase::Run;
            if (moment != ActionPhase::Run || run.number != 1) return;
            scene = nullptr;
            fiber.Terminate();
        });
    for (int i = 0; i < 5; ++i) fiber.Step();
    EXPECT_EQ(runs, 2);
    EXPECT_EQ(undone.runs, 0);
    EXPECT_EQ(undone.prepared, 0);
}

TEST_F(PlayerTest, RemovesOnlyTheCurtainsOfTheScene) {
    for (const bool isDown : {false, true}) {
        curtain = {};
        curtain.isDown = isDown;
        Play("Work");
        EXPECT_EQ(curtain.timesTaken, isDown ? 0 : 1);
    }
}

TEST_F(PlayerTest, LeavesNothingBehind) {
    const auto memoryAfter = [&](int plays) {
        for (; plays > 0; --plays)
            Play(R"({ _type_: "Work", time: 1, parallel: true }, { _type_: "Work", time: 0.25 })",
                 "skip=2");
        return mallinfo2().uordblks;
    };
    const auto before = memoryAfter(20);
    EXPECT_EQ(memoryAfter(1000), before);
}
