/*
 * Keeps a list of open samples, feeds them with frames, downloads and input, and hands them to
 * analytics when they end. BeginSample adds to the list and EndSample takes out, both by the same
 * key; in between, a fiber passes each frame to all open samples. Samples with a known duration
 * skip the list and go straight to analytics. Beginning, ending and feeding samples depend on the
 * enabler, which is asked anew each time.
 */
#include "LiveProfiler.h"

#include "LiveProfilerAnalytics.h"
#include "LiveProfilerEnabler.h"
#include "boot/lifecycle/IApplicationLifeCycleEvents.h"
#include "cloud/downloads/DownloadStatsTracker.h"
#include "engine/host/frame_rate.h"
#include "engine/input/input.h"
#include "foundation/collections/contains.h"
#include "foundation/log/log.h"
#include "foundation/time/clock.h"

#include <algorithm>

namespace {
constexpr LogCategory liveProfiler{"LiveProfiler"};

// The unique id, if given, replaces the sample id as the key, so samples with the same id can be
// open side by side: "Load" with "Load1" and "Load" with "Load2" don't overlap. EndSample has to
// get the same unique id as BeginSample.
std::string_view KeyOf(std::string_view sampleID, std::string_view uniqueSampleId) {
    return uniqueSampleId.empty() ? sampleID : uniqueSampleId;
}
}  // namespace

LiveProfiler::LiveProfiler(ILiveProfilerAnalytics& analytics,
                           IApplicationLifeCycleEvents& lifeCycleEvents,
                           const ISystemInfo& systemInfo, IDownloadStatsTracker& downloads,
                           const ILiveProfilerEnabler& enabler)
    : analytics_(analytics), downloads_(downloads), enabler_(enabler) {
    // Logged once per profiler, without asking the enabler.
    analytics.LogDeviceCapabilities(systemInfo);
    // Neither listeners nor analytics hear of the dropped samples. An EndSample that comes later
    // finds nothing and only writes a warning.
    connections_.push_back(
        lifeCycleEvents.ApplicationWillEnterForeground.Connect([this] { activeSamples_.clear(); }));
    connections_.push_back(downloads.OnDownloadStarted.Connect([this](const std::string&) {
        ForEachSample([](LiveProfilerSample& sample) { sample.DownloadStarted(); });
    }));
    connections_.push_back(downloads.OnDownloadFailed.Connect([this](const std::string&) {
        ForEachSample([](LiveProfilerSample& sample) { sample.DownloadFailed(); });
    }));
    connections_.push_back(
        downloads.OnDownloadCompleted.Connect([this](const std::string&, std::int64_t bytes) {
            ForEachSample([=](LiveProfilerSample& sample) { sample.DownloadCompleted(bytes); });
        }));
    updateFiber_.Start(Measure());
}

template <class Call> void LiveProfiler::ForEachSample(Call call) {
    // The list is checked first, so the enabler isn't asked when there is nothing to feed.
    if (activeSamples_.empty() || !enabler_.IsEnabled()) return;
    for (const ActiveSample& active : activeSamples_) call(*active.sample);
}

void LiveProfiler::AddListener(ILiveProfilerListener& listener) {
    // Adding a listener twice has no effect, so it isn't called twice for one sample.
    if (!Contains(listeners_, &listener)) listeners_.push_back(&listener);
}

void LiveProfiler::TrackUserInteraction() {
    ForEachSample([](LiveProfilerSample& sample) { sample.TrackUserInteraction(); });
}

std::unique_ptr<LiveProfilerSample> LiveProfiler::RemoveSample(std::string_view key) {
    const auto found = std::ranges::find(activeSamples_, key, &ActiveSample::key);
    if (found == activeSamples_.end()) return nullptr;
    // The sample is moved out before its entry is erased, so the caller owns it and can still end
    // and log it. An unknown key gives null.
    auto sample = std::move(found->sample);
    activeSamples_.erase(found);
    return sample;
}

void LiveProfiler::BeginSample(std::string_view sampleID, std::string_view trigger,
                               std::string_view context, std::string_view uniqueSampleId) {
    if (sampleID.empty() || !enabler_.IsEnabled()) return;
    const std::string_view key = KeyOf(sampleID, uniqueSampleId);
    // A second begin with the same key replaces the open sample. The old one is ended and reported
    // as an error, not as a normal sample, and listeners get no OnSampleEnded for it. They must
    // accept two starts in a row.
    if (const auto overlapped = RemoveSample(key)) {
        Log::Warning(liveProfiler,
                     "Overlapping LiveProfilerSamples {0} Current samples being terminated", key);
        overlapped->EndSample();
        analytics_.LogClientErrorEventFromSample("LiveProfiler.BeginSampleCalledTwiceForSameID",
                                                 *overlapped);
    }
    activeSamples_.push_back(
        {std::string(key), std::make_unique<LiveProfilerSample>(sampleID, trigger, context)});
    // Refers to the sample on the heap, not to the entry in the vector, so it stays valid if the
    // list grows while listeners are called.
    const LiveProfilerSample& begun = *activeSamples_.back().sample;
    for (ILiveProfilerListener* const listener : listeners_) listener->OnSampleStarted(begun);
}

void LiveProfiler::EndSample(std::string_view sampleID, std::string_view uniqueSampleId) {
    if (!enabler_.IsEnabled()) return;
    const std::string_view key = KeyOf(sampleID, uniqueSampleId);
    const auto sample = RemoveSample(key);
    if (!sample)
        return Log::Warning(liveProfiler,
                            "Possible BeginSample/EndSample mismatch (Or the application has been "
                            "in the background) : {0}",
                            key);
    // Ended first, so that listeners and analytics both see the finished sample. It's already out
    // of the list and is deleted when this method returns.
    sample->EndSample();
    for (ILiveProfilerListener* const listener : listeners_) listener->OnSampleEnded(*sample);
    analytics_.LogLiveProfilerSample(*sample);
}

// ---------------------------------------------------------------- samples with a known duration
void LiveProfiler::LogTimed(LiveProfilerSample sample, std::int64_t milliseconds,
                            int activeDownloads) {
    // The sample was never open, so no frames were fed to it. Duration, frame counts and peaks are
    // set here from what is known at this moment. Listeners aren't told.
    sample.DurationMS = milliseconds;
    sample.FrameCountStart = 0;
    sample.FrameCountEnd = int(frameClock.frame);
    sample.RecordPeaks(MeasuredMemory::Now(), activeDownloads);
    analytics_.LogLiveProfilerSample(sample);
}

void LiveProfiler::SampleTimeSinceBoot(std::string_view sampleID) {
    // RealTime() is in seconds: 12.5 becomes 12500 ms.
    LogTimed({sampleID, "Boot", "Boot"}, std::int64_t(RealTime() * 1000), 0);
}

void LiveProfiler::RecordSampleWithManualTiming(std::string_view sampleID, std::string_view trigger,
                                                std::string_view context,
                                                std::int64_t milliseconds) {
    LogTimed({sampleID, trigger, context}, milliseconds, downloads_.NumActiveDownloads());
}

// ---------------------------------------------------------------- frames
// While the player is away, frames are slow on purpose, and so is the first one after that.
Routine LiveProfiler::Measure() {
    bool dozed = false;
    while (true) {
        if (!activeSamples_.empty() && enabler_.IsEnabled()) {
            // Taken once per step, so that all open samples get the same numbers for this frame.
            MeasuredFrame frame = MeasuredFrame::Now();
            frame.wasSlowedDown = dozed || frameRate.isPlayerAway;
            frame.activeDownloads = downloads_.NumActiveDownloads();
            for (const ActiveSample& active : activeSamples_) active.sample->OnFrame(frame);
            if (input.IsAnythingPressed()) TrackUserInteraction();
        }
        // Kept for the next step, even if no sample is open now. If the player is away in frame 7
        // and back in frame 8, frame 8 still counts as slowed down through this flag, and frame 9
        // doesn't.
        dozed = frameRate.isPlayerAway;
        co_yield NextStep;
    }
}
