// Measures stretches of play on some machines: how long they took, how many frames came late, how
// much memory was needed. Whoever only opens and closes them does so through LiveProfilerHooks.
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

    virtual void AddListener(ILiveProfilerListener& listener) = 0;  // for good; twice counts once
    virtual void TrackUserInteraction() = 0;                        // in all open samples

    // Samples of one id come from one place in the code. Those that may overlap have unique ids;
    // where that is empty, the id itself tells them apart.
    virtual void BeginSample(std::string_view sampleID, std::string_view trigger,
                             std::string_view context, std::string_view uniqueSampleId) = 0;
    virtual void EndSample(std::string_view sampleID, std::string_view uniqueSampleId) = 0;

    // Both are told at once, and on every machine.
    virtual void SampleTimeSinceBoot(std::string_view sampleID) = 0;
    virtual void RecordSampleWithManualTiming(std::string_view sampleID, std::string_view trigger,
                                              std::string_view context,
                                              std::int64_t milliseconds) = 0;
};
