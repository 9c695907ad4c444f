// One stretch of play and all that was measured in it.
#pragma once
#include <cstdint>
#include <string>

struct MeasuredMemory {
    static MeasuredMemory Now();

    int applicationKB = 0, heapKB = 0, textureKB = 0;
};

// What is the same for all samples that are open in a frame.
struct MeasuredFrame {
    static MeasuredFrame Now();  // without downloads

    bool dozed = false;  // it was slow on purpose, and says nothing of the machine
    int milliseconds = 0;
    int fps = 0;
    double late = 0;  // seconds behind the target; less than 0 for a frame that came early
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
    int UserInteractionSpikeCount = 0;  // a very slow frame came soon after the touch
    double CumulativeTargetFPSDifference = 0;

    int DurationFrames() const { return FrameCountEnd - FrameCountStart; }
    double MeanFPS() const;  // infinite or undefined when no time has passed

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

    int interactionSpikeFrameCounter_ = interactionSpikeThresholdFrames;  // left of the window
    double start_;                                                        // in real time
};
