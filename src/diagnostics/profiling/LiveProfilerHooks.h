// One line measures a stretch of play, from anywhere. Without a profiler nothing happens:
//
//   LiveProfilerHooks::BeginSample("SwitchLocation", location);
//   co_yield OnExit([] { LiveProfilerHooks::EndSample("SwitchLocation"); });
#pragma once
#include "ILiveProfiler.h"

struct LiveProfilerHooks {
    static inline ILiveProfiler* LiveProfiler = nullptr;  // whoever makes it also takes it back

    static void BeginSample(std::string_view sampleID, std::string_view trigger = {},
                            std::string_view context = {}, std::string_view uniqueSampleId = {}) {
        if (LiveProfiler) LiveProfiler->BeginSample(sampleID, trigger, context, uniqueSampleId);
    }
    static void EndSample(std::string_view sampleID, std::string_view uniqueSampleId = {}) {
        if (LiveProfiler) LiveProfiler->EndSample(sampleID, uniqueSampleId);
    }
    static void RecordSampleWithManualTiming(std::string_view sampleID, std::string_view trigger,
                                             std::string_view context, std::int64_t milliseconds) {
        if (LiveProfiler)
            LiveProfiler->RecordSampleWithManualTiming(sampleID, trigger, context, milliseconds);
    }
    static void TrackUserInteraction() {
        if (LiveProfiler) LiveProfiler->TrackUserInteraction();
    }
    static void LogBootComplete() {
        if (LiveProfiler) LiveProfiler->SampleTimeSinceBoot("BootCompleted");
    }
};
