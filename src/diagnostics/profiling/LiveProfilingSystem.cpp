/*
 * Builds the profiling parts in the order of their dependencies and publishes the profiler through
 * LiveProfilerHooks for as long as the system lives.
 */
#include "LiveProfilingSystem.h"

#include "foundation/log/LiveProfilerHooks.h"
#include "persistence/device/ISystemInfo.h"

LiveProfilingSystem::LiveProfilingSystem(IConfigGetter<LiveProfilerConfig>& configGetter,
                                         IApplicationLifeCycleEvents& lifeCycleEvents,
                                         IActivityEvents& activityEvents, IAnalytics& analytics,
                                         ISystemInfo& systemInfo, IDownloadStatsTracker& downloads,
                                         IViewStackEvents& viewStackEvents)
    : enabler_(configGetter, systemInfo.GetDeviceId()),
      anrDetector_(configGetter, analytics, lifeCycleEvents, activityEvents),
      analytics_(analytics),
      liveProfiler(analytics_, lifeCycleEvents, systemInfo, downloads, enabler_),
      viewProfiler(configGetter, liveProfiler, viewStackEvents) {
    // Comes last, when all members are built, so the hooks can't reach a half-built profiler.
    // There is room for one profiler, so keep one system at a time.
    LiveProfilerHooks::LiveProfiler = &liveProfiler;
}

// Runs before the members are destroyed, so later calls of the hooks do nothing instead of
// reaching a dead profiler.
LiveProfilingSystem::~LiveProfilingSystem() { LiveProfilerHooks::LiveProfiler = nullptr; }
