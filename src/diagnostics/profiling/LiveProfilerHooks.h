// Moments that a profiler may want to measure. Nothing happens without one.
#pragma once
#include "foundation/events/event.h"

#include <string_view>

struct LiveProfilerHooks {
    static inline Event<std::string_view> Sampled;
    static void LogBootComplete() { Sampled.Raise("BootCompleted"); }

    // Something that takes a while. Samples of one name that may overlap have ids of their own.
    struct Sample {
        std::string_view id, trigger, context, uniqueId;
    };
    static inline Event<const Sample&> SampleBegun, SampleEnded;
    static void BeginSample(std::string_view sampleID, std::string_view trigger,
                            std::string_view context, std::string_view uniqueSampleId) {
        SampleBegun.Raise({sampleID, trigger, context, uniqueSampleId});
    }
    static void EndSample(std::string_view sampleID, std::string_view uniqueSampleId) {
        SampleEnded.Raise({sampleID, "", "", uniqueSampleId});
    }
};
