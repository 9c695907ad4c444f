/*
 * Owns the parts of live profiling and keeps them alive together.
 */
#pragma once
#include "ANRDetector.h"
#include "LiveProfiler.h"
#include "LiveProfilerAnalytics.h"
#include "LiveProfilerEnabler.h"
#include "ViewProfiler.h"

class LiveProfilingSystem {
public:
    LiveProfilingSystem(IConfigGetter<LiveProfilerConfig>& configGetter,
                        IApplicationLifeCycleEvents& lifeCycleEvents,
                        IActivityEvents& activityEvents, IAnalytics& analytics,
                        ISystemInfo& systemInfo, IDownloadStatsTracker& downloads,
                        IViewStackEvents& viewStackEvents);
    ~LiveProfilingSystem();

private:
    /* Members are built in this order and destroyed in reverse. The profiler is given enabler_ and
       analytics_, and the view profiler is given the profiler, so don't reorder them. */
    LiveProfilerEnabler enabler_;
    ANRDetector anrDetector_;
    LiveProfilerAnalytics analytics_;

public:
    /* Public so that Register.cpp can offer it as ILiveProfiler. */
    LiveProfiler liveProfiler;
    ViewProfiler viewProfiler;
};
