/*
 * Reads a fixed set of counters and shows them as bars in a corner, or as numbers in a panel and
 * on command. A fiber feeds samples to the counters only while the corner overlay exists, and Draw
 * turns those into bars. The panel and the print command call the read functions directly, so they
 * work without the fiber. The toggle, the command and the panel's switch all go through Show,
 * which keeps the overlay and the fiber in step.
 */
#include "FPSOverlay.h"

#include "cloud/downloads/DownloadStatsTracker.h"
#include "diagnostics/profiling/LiveProfilerUtils.h"
#include "engine/draw/graphics_facts.h"
#include "engine/host/facts.h"
#include "engine/host/frame_rate.h"
#include "engine/panels/panels.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <algorithm>

NAMED_ENUM(CounterSwitch, on, off)

namespace {
constexpr float secondsBetweenMemories = 0.3f;

// How far the last frame overran its target: 0.025 s against a target of 0.020 gives 0.005. Frames
// that are early count as 0, and a long stall as at most 60.
double SecondsLate() {
    return std::clamp(double(frameClock.unscaledStep) - frameRate.SecondsPerFrame(), 0.0, 60.0);
}
}  // namespace

void FPSOverlayToggle::Actions(ActionList& a) {
    a("InvokeToggle", [this] { Toggled.Raise(); });
}

// The frame time must come first, because Draw computes the frame rate from the first counter.
std::vector<FPSOverlay::Counter> FPSOverlay::MakeCounters(const IDownloadStatsTracker& downloads) {
    // Read once, when the counters are made: a card with 4000 MB gives the texture counter the
    // figures 2000 and 3000, in MB like its samples.
    const double cardMemory = graphicsFacts.memory, memory = hostFacts.memory;
    using enum SamplingRate;
    // Each counter refers to its static switch, so a change shows at the next draw. The download
    // counters keep a reference to the tracker, which must outlive this overlay.
    return {
        {"frame",
         {" Frame Time", 1.0 / 30, 1.0 / 15, 3},
         showFPS,
         EachFrame,
         [] { return double(frameClock.unscaledStep); }},
        {"late",
         {"BelowTarget Frames", 0.02, 0.05, 3},
         showFramesBelowTarget,
         EachFrame,
         SecondsLate},
        {"textures",
         {"Texture Memory (MB)", cardMemory * 0.5, cardMemory * 0.75, 1},
         showTextureMemory,
         NowAndThen,
         [] { return LiveProfilerUtils::GetTextureMemoryUsageKB() / 1024.0; }},
        {"heap",
         {"Mono Memory (MB)", 0, 0, 1},
         showMonoMemory,
         NowAndThen,
         [] { return LiveProfilerUtils::GetMonoMemoryUsageKB() / 1024.0; }},
        {"memory",
         {"App Memory (MB)", memory * 0.4, memory * 0.6, 1},
         showAppMemory,
         NowAndThen,
         [] { return LiveProfilerUtils::GetApplicationMemoryUsageKB() / 1024.0; }},
        {"downloads",
         {"Active Downloads", 5, 10, 0},
         showActiveDownloads,
         EachFrame,
         [&downloads] { return double(downloads.NumActiveDownloads()); }},
        {"downloaded",
         {"KB Downloaded", 30000, 100000, 0},
         showTotalDownloads,
         EachFrame,
         [&downloads] { return double(downloads.TotalBytesDownloaded()) / 1024; }},
    };
}

FPSOverlay::FPSOverlay(Commands& commands, const IDownloadStatsTracker& downloads)
    : ComponentLifecycleHandler(InitializationTiming::Creation),
      counters_(MakeCounters(downloads)),
      info_("Version " + hostFacts.version),
      panel_(Panels::Add("Counters", [this] { DrawPanel(); })) {
    commands.Add("Counters.Show", "Shows or hides the counters in the corner", {{"switch"}},
                 [this](CounterSwitch wanted) { Show(wanted == CounterSwitch::on); });
    commands.Add("Counters.Print", "Shows the current values of all counters", [this] {
        for (const Counter& one : counters_) PrintLine(Format("{0} {1:F3}", one.name, one.read()));
    });
}

void FPSOverlay::InitializeComponent(FPSOverlayToggle& toggle) {
    // Keyed by the toggle's address, so that TeardownComponent can drop exactly this connection.
    toggles_[&toggle] = toggle.Toggled.Connect([this] { Toggle(); });
}

void FPSOverlay::Show(bool visible) {
    // DrawPanel calls this each time it draws. Without this check, that would replace the overlay
    // and restart the fiber over and over.
    if (visible == IsVisible()) return;
    overlay_ = visible ? Panels::AddOverlay("FPS", [this] { Draw(); }) : nullptr;
    if (visible)
        sampling_.Start(Sample());
    else
        sampling_.Terminate();
}

Routine FPSOverlay::Sample() {
    // Starts at the full interval, so the first step reads the memory counters at once. With steps
    // of 0.125 s they are then read every third step, at 0.375.
    for (float sinceMemory = secondsBetweenMemories;; sinceMemory += frameClock.unscaledStep) {
        const bool isTime = sinceMemory >= secondsBetweenMemories;
        if (isTime) sinceMemory = 0;
        for (Counter& one : counters_)
            if (one.sampled == SamplingRate::EachFrame || isTime) one.counter.AddSample(one.read());
        co_yield NextStep;
    }
}

void FPSOverlay::Draw() {
    PerformanceCounter& frames = counters_.front().counter;
    const double average = frames.Average();
    // The inverse of the average frame time: 0.02 s gives "50.0". An average of 0 gives 0 instead
    // of a division by zero.
    std::string rate = Format("{0:F1}", average > 0 ? 1 / average : 0);
    // "8.3" has three characters and becomes "08.3", as wide as "60.0".
    if (rate.size() < 4) rate.insert(0, "0");  // so that the line doesn't jump
    frames.InfoText =
        Format(" FPS:{0} Target:{1} / {2}", rate, frameRate.target, frameRate.drawEvery);
    for (const Counter& one : counters_) {
        // Hidden counters are still sampled, so they have bars as soon as they are switched on.
        if (!one.isShown) continue;
        Panels::Text(one.counter.Title());
        Panels::SameLine();
        std::vector<Panels::Bar> bars;
        for (const double sample : one.counter.Samples())
            bars.push_back(
                {one.counter.GetColour(sample), float(one.counter.GetBarHeightNormalized(sample))});
        Panels::Bars(bars);
    }
    if (info_.empty()) return;
    Panels::SameLine();
    Panels::Text(info_);
}

void FPSOverlay::DrawPanel() {
    for (const Counter& one : counters_) Panels::Text(Format("{0} {1:F3}", one.name, one.read()));
    // The switch works on a copy, since visibility follows from whether the overlay exists. Show
    // then applies the result.
    bool visible = IsVisible();
    Panels::Switch("In the corner", visible);
    Show(visible);
}
