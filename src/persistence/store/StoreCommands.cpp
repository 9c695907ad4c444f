#include "StoreCommands.h"

#include "KorvanePlayerPrefs.h"
#include "TimeTracker.h"
#include "foundation/console/commands.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/text/format.h"

static void PrintTimer(const ITimer& timer) {
    PrintLine(Format("{0}: {1} of {2} seconds left", timer.GetIdentifier(),
                     timer.GetTimeLeftInSeconds(), timer.GetDuration()));
}

static Routine WriteAndReport(Commands* commands) {
    const EnumeratorResult<WriteResult> result;
    co_yield KorvanePlayerPrefs::WriteNow(result);
    if (result.value.written)
        PrintLine("written");
    else
        commands->Fail("Not written: " + result.value.reason);
}

StoreCommands::StoreCommands(Commands& commands, TimeTracker& timers) {
    commands.Add("Timers.Start", "Starts a countdown, or restarts the one with that name",
                 {{"name"}, {"seconds"}}, [&timers](std::string name, std::int64_t seconds) {
                     timers.AddTimer(name, seconds);
                     PrintTimer(*timers.GetTimer(name));
                 });
    commands.Add("Timers.Print", "Prints all countdowns with the time left", [&timers] {
        for (const auto& timer : timers.GetAll()) PrintTimer(*timer);
    });
    commands.Add("Preferences.WriteNow", "Saves all changes and waits until they are on the disk",
                 [&commands] { return WriteAndReport(&commands); });
}
