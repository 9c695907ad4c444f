// Reports frames that took so long that the game didn't respond. It measures the real time between
// frames, so a frame is only reported once it has ended.
#pragma once
#include "LiveProfilerConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"

#include <vector>

struct IActivityEvents;
struct IAnalytics;
struct IApplicationLifeCycleEvents;

class ANRDetector {
public:
    ANRDetector(const IConfigGetter<LiveProfilerConfig>& configGetter, IAnalytics& analytics,
                IApplicationLifeCycleEvents& lifeCycleEvents, IActivityEvents& activityEvents);

private:
    Routine Run();
    void Measure(double gap) const;

    const IConfigGetter<LiveProfilerConfig>& configGetter_;
    IAnalytics& analytics_;
    double lastTime_;
    bool skipsNext_ = false;  // after a pause or a change of focus
    std::vector<Connection> connections_;
    Fiber fiber_;
};
