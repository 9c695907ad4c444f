// Reports to the monitoring how long features, pop-ups and the profiler's samples took.
#pragma once
#include "IVigilo.h"
#include "VigiloPerformanceLoggingConfig.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/events/event.h"
#include "foundation/log/ILiveProfiler.h"

struct IFeatureActivatorEvents;
struct IPlacementEvents;

class VigiloPerformanceLogger : public ILiveProfilerListener {
public:
    VigiloPerformanceLogger(IVigilo& vigilo, ILiveProfiler& liveProfiler,
                            IPlacementEvents& placementEvents,
                            IFeatureActivatorEvents& featureActivatorEvents,
                            const IConfigGetter<VigiloPerformanceLoggingConfig>& configGetter);

    void OnSampleStarted(const LiveProfilerSample& sample) override;
    void OnSampleEnded(const LiveProfilerSample& sample) override;

    static std::string FormatMemorySize(int kilobytes);  // "1.5MB"

private:
    const IVigilo::Payload& ReportOf(const LiveProfilerSample& sample);

    IVigilo& vigilo_;
    const IConfigGetter<VigiloPerformanceLoggingConfig>& configGetter_;
    IVigilo::Payload report_;  // reused for all samples, to save allocations
    Connection beforeFeature_, afterFeature_, beforePlacement_, afterPlacement_;
};
