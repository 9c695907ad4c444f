// Measures parts of the game on some machines: how long they took, how many frames were late, how
// much memory was used. To begin and end a sample, use LiveProfilerHooks.
#pragma once
#include <cstdint>
#include <string_view>

struct LiveProfilerSample;

struct ILiveProfilerListener {
    virtual ~ILiveProfilerListener() = default;
    virtual void OnSampleStarted(const LiveProfilerSample& sample) = 0;
    virtual void OnSampleEnded(const LiveProfilerSample& sample) = 0;
};

struct ILiveProfiler {
    virtual ~ILiveProfiler() = default;

    virtual void AddListener(ILiveProfilerListener& listener) = 0;  // for good; repeats are ignored
    virtual void TrackUserInteraction() = 0;                        // counted in all open samples

    // Each sampleID belongs to one place in the code. Samples that may overlap need unique ids; if
    // uniqueSampleId is empty, the sampleID is used instead.
    virtual void BeginSample(std::string_view sampleID, std::string_view trigger,
                             std::string_view context, std::string_view uniqueSampleId) = 0;
    virtual void EndSample(std::string_view sampleID, std::string_view uniqueSampleId) = 0;

    // Both are reported at once, and on every machine.
    virtual void SampleTimeSinceBoot(std::string_view sampleID) = 0;
    virtual void RecordSampleWithManualTiming(std::string_view sampleID, std::string_view trigger,
                                              std::string_view context,
                                              std::int64_t milliseconds) = 0;
};
