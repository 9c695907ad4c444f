/*
 * Declares the profiler that measures named stretches of the game, from BeginSample to EndSample
 * or with a duration that the caller already knows. Open samples are owned here until they end,
 * are replaced or are dropped. Listeners and the services passed to the constructor are only
 * referred to, so they have to outlive the profiler.
 */
#pragma once
#include "LiveProfilerSample.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/log/ILiveProfiler.h"

#include <memory>
#include <vector>

struct IApplicationLifeCycleEvents;
struct IDownloadStatsTracker;
struct ILiveProfilerAnalytics;
struct ILiveProfilerEnabler;
struct ISystemInfo;

// Listeners can't be removed. Samples that are open while the game is in the background are
// dropped, because their duration is unknown.
class LiveProfiler : public ILiveProfiler {
public:
    LiveProfiler(ILiveProfilerAnalytics& analytics, IApplicationLifeCycleEvents& lifeCycleEvents,
                 const ISystemInfo& systemInfo, IDownloadStatsTracker& downloads,
                 const ILiveProfilerEnabler& enabler);

    void AddListener(ILiveProfilerListener& listener) override;
    void TrackUserInteraction() override;
    void BeginSample(std::string_view sampleID, std::string_view trigger, std::string_view context,
                     std::string_view uniqueSampleId) override;
    void EndSample(std::string_view sampleID, std::string_view uniqueSampleId) override;
    void SampleTimeSinceBoot(std::string_view sampleID) override;
    void RecordSampleWithManualTiming(std::string_view sampleID, std::string_view trigger,
                                      std::string_view context, std::int64_t milliseconds) override;

private:
    // The key is a copy, because callers pass views that may not live as long as the sample. It's
    // the unique id if there was one, otherwise the sample id.
    struct ActiveSample {
        std::string key;
        std::unique_ptr<LiveProfilerSample> sample;
    };

    template <class Call> void ForEachSample(Call call);
    // Hands over ownership; null if no sample with this key is open.
    std::unique_ptr<LiveProfilerSample> RemoveSample(std::string_view key);
    void LogTimed(LiveProfilerSample sample, std::int64_t milliseconds, int activeDownloads);
    Routine Measure();

    ILiveProfilerAnalytics& analytics_;
    IDownloadStatsTracker& downloads_;
    const ILiveProfilerEnabler& enabler_;
    // At most one entry per key, in the order in which they began.
    std::vector<ActiveSample> activeSamples_;
    std::vector<ILiveProfilerListener*> listeners_;
    std::vector<Connection> connections_;
    // Declared last and so destroyed first, before the lists that its routine uses.
    Fiber updateFiber_;
};
