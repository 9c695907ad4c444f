/*
 * Collects the figures of one sample, from its constructor to EndSample. MeasuredFrame::Now takes
 * the measurements of a frame, and OnFrame adds them to the sample's counters and peaks. Inputs
 * and downloads are counted as they are reported. The duration and the mean frame rate are
 * meaningful only after EndSample.
 */
#include "LiveProfilerSample.h"

#include "LiveProfilerUtils.h"
#include "engine/host/frame_rate.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <limits>

// Tolerance for tiny timing differences, so that a frame that is barely behind the target isn't
// counted as late.
constexpr double lateSeconds = 0.0005;

// Unscaled, because a game that runs three times as fast isn't slow.
MeasuredFrame MeasuredFrame::Now() {
    MeasuredFrame frame;
    const float step = frameClock.unscaledStep;
    frame.milliseconds = int(std::lrintf(step * 1000));
    // A step of 0 would divide by zero, and a tiny one would exceed the range of int, so both end
    // at a million. A step of 0.02 gives 20 ms and 50 FPS.
    frame.fps = step > 0 ? int(std::lrintf(std::min(1 / step, 1e6f))) : 1'000'000;
    // At a target of 60 FPS, a step of 0.02 is about 0.0033 seconds late. An early frame gives a
    // negative number.
    frame.secondsLate = double(step) - frameRate.SecondsPerFrame();
    frame.memory = MeasuredMemory::Now();
    return frame;
}

MeasuredMemory MeasuredMemory::Now() {
    return {LiveProfilerUtils::GetApplicationMemoryUsageKB(),
            LiveProfilerUtils::GetMonoMemoryUsageKB(),
            LiveProfilerUtils::GetTextureMemoryUsageKB()};
}

LiveProfilerSample::LiveProfilerSample(std::string_view id, std::string_view trigger,
                                       std::string_view context)
    : Id(id),
      Trigger(trigger),
      Context(context),
      FrameCountStart(int(frameClock.frame)),
      start_(RealTime()) {}

// Needs EndSample first, which sets both the last frame number and the duration. 120 frames in
// 2000 ms give 60.
double LiveProfilerSample::MeanFPS() const {
    if (DurationMS == 0)
        return DurationFrames() ? std::numeric_limits<double>::infinity()
                                : std::numeric_limits<double>::quiet_NaN();
    return DurationFrames() / (double(DurationMS) / 1000);
}

void LiveProfilerSample::OnFrame(const MeasuredFrame& frame) {
    // Peaks come before the return below, because memory and downloads count even in frames that
    // are slow on purpose.
    RecordPeaks(frame.memory, frame.activeDownloads);
    if (frame.wasSlowedDown) return;
    FramesAbove55FPS += frame.fps >= 55;
    // The limits are inclusive and the counters overlap: a frame at 8 FPS raises all three.
    FramesBelow10FPS += frame.fps <= 10;
    FramesBelow20FPS += frame.fps <= 20;
    FramesBelow30FPS += frame.fps <= 30;
    FramesBelowTargetFPS += frame.secondsLate > lateSeconds;
    // Early frames lower this sum, so they can make up for late ones.
    CumulativeTargetFPSDifference += frame.secondsLate;
    LongestFrameMS = std::max(LongestFrameMS, frame.milliseconds);
    LookForSpike(frame.fps);
}

// Counts at most one spike for each start or input. The window closes after the first very slow
// frame, or after five faster ones. Frames slowed on purpose don't get here, so they don't use it
// up.
void LiveProfilerSample::LookForSpike(int fps) {
    if (interactionSpikeFrameCounter_ < 1) return;
    if (fps <= interactionSpikeThresholdFPS) {
        ++UserInteractionSpikeCount;
        interactionSpikeFrameCounter_ = 0;
    } else
        --interactionSpikeFrameCounter_;
}

void LiveProfilerSample::RecordPeaks(const MeasuredMemory& memory, int activeDownloads) {
    const auto raise = [](int& peak, int value) { peak = std::max(peak, value); };
    raise(MaxApplicationMemoryUsageKB, memory.applicationKB);
    raise(MaxMonoMemoryUsageKB, memory.heapKB);
    raise(MaxTextureMemoryUsageKB, memory.textureKB);
    raise(MaxActiveBundleDownloads, activeDownloads);
}

void LiveProfilerSample::TrackUserInteraction() {
    ++UserInteractionCount;
    // Opens the window again in full, even if an earlier input's window is still running.
    interactionSpikeFrameCounter_ = interactionSpikeThresholdFrames;
}

void LiveProfilerSample::DownloadCompleted(std::int64_t numBytesDownloaded) {
    ++AssetBundleDownloadsCompleted;
    AssetBundleBytesDownloaded += numBytesDownloaded;
}

void LiveProfilerSample::EndSample() {
    FrameCountEnd = int(frameClock.frame);
    // Fractions of a millisecond are cut off, so a very short sample has a duration of 0, which
    // MeanFPS handles separately.
    DurationMS = std::int64_t((RealTime() - start_) * 1000);
}
