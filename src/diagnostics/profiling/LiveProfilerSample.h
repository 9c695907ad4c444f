// A period of play, with everything that was measured in it.
#pragma once
#include <cstdint>
#include <string>

struct MeasuredMemory {
    static MeasuredMemory Now();

    int applicationKB = 0, heapKB = 0, textureKB = 0;
};

// The measurements of one frame, which are the same for all open samples.
struct MeasuredFrame {
    static MeasuredFrame Now();  // without downloads

    bool wasSlowedDown = false;  // slow on purpose, so its speed doesn't count
    int milliseconds = 0;
    int fps = 0;
    double secondsLate = 0;  // seconds behind the target; below 0 for early frames
    MeasuredMemory memory;
    int activeDownloads = 0;
};

struct LiveProfilerSample {
    // Begins now.
    LiveProfilerSample(std::string_view id, std::string_view trigger, std::string_view context);

    std::string Id, Trigger, Context;
    std::int64_t DurationMS = 0;
    int FrameCountStart = 0, FrameCountEnd = 0;
    int FramesBelow10FPS = 0, FramesBelow20FPS = 0, FramesBelow30FPS = 0, FramesAbove55FPS = 0;
    int LongestFrameMS = 0;
    int FramesBelowTargetFPS = 0;  // more than half a millisecond late
    int MaxApplicationMemoryUsageKB = 0, MaxMonoMemoryUsageKB = 0, MaxTextureMemoryUsageKB = 0;
    int MaxActiveBundleDownloads = 0;
    int AssetBundleDownloadsStarted = 0, AssetBundleDownloadsCompleted = 0,
        AssetBundleDownloadsFailed = 0;
    std::int64_t AssetBundleBytesDownloaded = 0;
    int UserInteractionCount = 0;
    int UserInteractionSpikeCount = 0;  // very slow frames soon after the start or an input
    double CumulativeTargetFPSDifference = 0;

    int DurationFrames() const { return FrameCountEnd - FrameCountStart; }
    double MeanFPS() const;  // infinite or NaN if no time has passed

    void OnFrame(const MeasuredFrame& frame);
    void RecordPeaks(const MeasuredMemory& memory, int activeDownloads);
    void TrackUserInteraction();
    void DownloadStarted() { ++AssetBundleDownloadsStarted; }
    void DownloadCompleted(std::int64_t numBytesDownloaded);
    void DownloadFailed() { ++AssetBundleDownloadsFailed; }
    void EndSample();

private:
    static constexpr int interactionSpikeThresholdFPS = 10, interactionSpikeThresholdFrames = 5;

    void LookForSpike(int fps);

    // Frames left in which a very slow one counts as a spike.
    int interactionSpikeFrameCounter_ = interactionSpikeThresholdFrames;
    double start_;  // in real time
};
