/*
 * Registers live profiling with the container: its configuration section, the system, the profiler
 * inside it and a console command that hangs the game. The analytics events are registered by a
 * separate function, which needs no container.
 */
#include "LiveProfilingSystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"
#include "foundation/console/commands.h"
#include "foundation/time/clock.h"

// For testing what happens if the game hangs.
struct StallCommand {
    explicit StallCommand(Commands& commands) {
        commands.Add("Frame.Stall", "Blocks the main thread for this long", {{"seconds"}},
                     [](float seconds) {
                         // In double, because adding to a long running time in float would lose
                         // precision.
                         const double end = RealTime() + double(seconds);
                         // Spins on purpose, so that the thread does nothing else until then. More
                         // than ANRThresholdSeconds, 5 by default, counts as stalled. With 0 or
                         // less the loop ends at once.
                         while (RealTime() < end) {
                         }
                     });
    }
};

void RegisterLiveProfiling(Container& c) {
    constexpr auto name = "LiveProfilingSystemBuilder";
    AddSection<LiveProfilerConfig>(c, "LiveProfilerConfig");
    c.Add<LiveProfilingSystem, IConfigGetter<LiveProfilerConfig>, IApplicationLifeCycleEvents,
          IActivityEvents, IAnalytics, ISystemInfo, IDownloadStatsTracker, IViewStackEvents>(name);
    // The profiler is a member of the system, so this must use the name the system was added
    // under.
    c.Provides(name, &LiveProfilingSystem::liveProfiler).As<ILiveProfiler>();
    c.AddClass<StallCommand, Commands>("StallCommand");
}

void RegisterLiveProfilingClasses() { AddLiveProfilingEvents(EventClasses::All()); }
