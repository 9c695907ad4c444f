/*
 * Connects the stress test and the monkey to the console. Creating the object adds the commands
 * and makes a detected hang quit the host with its text as the error. Without a number of levels
 * the test runs on in its own fibers and the command ends at once; with one, the command stays in
 * PlayLevels, which counts ended sessions and stops the test itself.
 */
#include "StressTestConsoleCommands.h"

#include "engine/host/host.h"
#include "foundation/console/commands.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "level/next/ILevelInfo.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/session/LevelSessionResult.h"

StressTestConsoleCommands::StressTestConsoleCommands(Commands& commands, StressTest& stressTest,
                                                     ILevelSessionEvents& sessionEvents)
    : commands_(commands),
      stressTest_(stressTest),
      sessionEvents_(sessionEvents),
      hangDetected_(stressTest.HangDetected.Connect(
          [](const std::string& what) { Host::Current().QuitWithError(what); })) {
    commands.Add("StressTest.Run",
                 "Run the stress tester until it is stopped, or for this many levels", {{"levels"}},
                 [this](std::optional<int> levels) { return Run(levels); });
    commands.Add("StressTest.Monkey", "Runs random commands, the same ones for the same seed",
                 {{"deeds"}, {"seed"}}, [this](int deeds, std::optional<int> seed) {
                     // Kept in a member because the routine goes on using the monkey after this
                     // lambda has returned. Without a seed it takes 1, so such runs draw the same
                     // numbers.
                     monkey_.emplace(commands_, seed.value_or(1));
                     return monkey_->Play(deeds);
                 });
    commands.Add("StressTest.Stop", "Stop the stress tester", [this] { stressTest_.Stop(); });
}

Routine StressTestConsoleCommands::Run(std::optional<int> levels) {
    if (levels && *levels > 0) return PlayLevels(*levels);
    if (levels)
        commands_.Fail("The number of levels must be at least 1");
    else
        stressTest_.Run();
    return {};
}

static void PrintLevelResult(const ILevelSessionData& session) {
    PrintLine(Format("level {0} {1}",
                     session.GetCustomData<ILevelInfo>()->LumoraLevel().LevelNumber(),
                     NameOfChoice(ResultOf(session))));
}

// A level counts when its session has ended, after the screens with its result. The test fails if
// it only goes from view to view and no level ends for a long time.
Routine StressTestConsoleCommands::PlayLevels(int count) {
    constexpr double patience = 300;
    double lastEnd = frameClock.time;
    // The callback refers to count and lastEnd, so the connection is a local of the same routine
    // and goes away with them.
    const Connection ended = sessionEvents_.SessionEnded.Connect([&](const ILevelSessionData& one) {
        PrintLevelResult(one);
        lastEnd = frameClock.time;
        // With a count of 2, the first end leaves 1 and the second leaves 0, which stops the test
        // and ends the loop below.
        if (--count == 0) stressTest_.Stop();
    });
    stressTest_.Run();
    while (stressTest_.IsRunning() && frameClock.time - lastEnd < patience) co_yield NextStep;
    // The test was stopped, either by the last level or by StressTest.Stop, and neither is a
    // failure.
    if (!stressTest_.IsRunning()) co_return;
    stressTest_.Stop();
    commands_.Fail("No level has ended for five minutes");
}
