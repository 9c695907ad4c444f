#include "foundation/console/commands.h"
#include "foundation/time/clock.h"
#include "story/cutscenes/CutsceneCommands.h"
#include "test_actions.h"

#include <gtest/gtest.h>
#include <malloc.h>

namespace {
class PlayerTest : public testing::Test {
protected:
    static void SetUpTestSuite() { RegisterTestActions(); }
    PlayerTest() { frameClock = {.step = 0.25f}; }
    ~PlayerTest() override { frameClock = {}; }

    // What the command prints for these records, a line each, and then what went wrong.
    std::string Play(const std::string& records, const std::string& arguments = "") {
        stage.texts["scene"] = "{ groups: [{ actions: [" + records + "] }] }";
        testing::internal::CaptureStdout();
        Fiber fiber(commands.Run("Cutscene.Play scene " + arguments), FiberBucket::Manual);
        for (int frames = 0; fiber.Step() && frames < 100; ++frames) ++frameClock.frame;
        return testing::internal::GetCapturedStdout() + commands.Failure();
    }

    TestStage stage;
    Commands commands;
    CutsceneCommands cutsceneCommands{commands, stage.system.factory, stage.system.skipController};
};
}  // namespace

TEST_F(PlayerTest, TellsInWhichFrameWhichRecordDoesWhat) {
    struct Case {
        const char* what;
        const char* records;
        const char* arguments;
        const char* lines;
    };
    const Case cases[] = {
        {"What needs no frame costs none", "{ _type_: 'Work' }, { _type_: 'Work', parallel: true }",
         "", ""},
        {"A sync point waits for all that runs beside",
         "{ _type_: 'Work', time: 0.25, parallel: true }, { _type_: 'Work', time: 0.5, parallel: "
         "true },"
         "{ _type_: 'Work', time: 0.75, parallel: true }, { _type_: "
         "'ParallelActionSyncPointActionData' },"
         "{ _type_: 'Work' }",
         "", ""},
        {"What follows begins a frame after a launch, but is prepared before",
         "{ _type_: 'Work', time: 0.25, parallel: true }, { _type_: 'Work' }, { _type_: "
         "'WaitAction', duration: 0.5 }",
         "", ""},
        {"What still runs at the end is hurried",
         "{ _type_: 'Work', time: 9, parallel: true }, { _type_: 'WaitAction', duration: 0.25 }",
         "", ""},
        {"A skip ends a wait, however long, and goes on to the next stop",
         "{ _type_: 'WaitAction', duration: 99999 }, { _type_: 'Work', time: 1, parallel: true }, "
         "{ _type_: 'StopSkip' }, { _type_: 'WaitAction', duration: 0.25 }",
         "skip=2", ""},
        {"Nothing happens while there is nothing to skip",
         "{ _type_: 'Work', fixed: true, time: 1 }, { _type_: 'WaitAction', duration: 0.25 }",
         "skip=2", ""},
        {"A skip ends at what can't be skipped",
         "{ _type_: 'WaitAction', duration: 1 }, { _type_: 'Work', fixed: true }, { _type_: "
         "'WaitAction', duration: 0.25 }",
         "skip=1", ""},
        {"and at a change of the place",
         "{ _type_: 'WaitAction', duration: 1 }, { _type_: 'Place' }, { _type_: 'WaitAction', "
         "duration: 0.25 }",
         "skip=1", ""},
        {"and waits for what takes its time",
         "{ _type_: 'Work', calls: 4 }, { _type_: 'WaitAction', duration: 1 }", "skip=1", ""},
        {"A condition that fails leaves only the clean-up",
         "{ _type_: 'Work', Condition: [{ _type_: 'Choice', holds: true }, { _type_: 'Choice' }] "
         "}, { _type_: 'Work', Condition: [{ _type_: 'Choice', holds: true }] }, { _type_: 'Work', "
         "Condition: [{ _type_: 'Weather' }] }",
         "", ""},
        {"The first ones are passed quickly, and those that don't run aren't counted",
         "{ _type_: 'Comment' }, { _type_: 'Work', time: 1, Condition: [{ _type_: 'Choice' }] }, { "
         "_type_: 'Work', time: 1 }, { _type_: 'WaitAction', duration: 1 }, { _type_: "
         "'WaitAction', duration: 0.25 }",
         "from=2", ""},
        {"Of some only one runs at a time",
         "{ _type_: 'Solo', time: 1, parallel: true }, { _type_: 'Work', time: 0.5, parallel: true "
         "}, { _type_: 'Solo', time: 0.25 }",
         "", ""},
        {"What nobody knows is passed over",
         "{ _type_: 'Firework', colour: 'red' }, { _type_: 'Comment', comment: 'Hm' }, { _type_: "
         "'Work' }",
         "", ""},
    };
    for (const auto& [what, records, arguments, lines] : cases) {
        std::string text = records;
        std::ranges::replace(text, '\'', '"');
        EXPECT_EQ(Play(text, arguments), lines) << what;
    }
}
