/*
 * Checks what the live profiler reports about stretches of play marked through LiveProfilerHooks.
 * The fixture builds a LiveProfilingSystem, which the static hooks reach as long as it exists.
 * Tests begin a sample, pass frames of chosen lengths with Frame, end the sample and look up
 * single parameters in the recorded analytics text. Taking that text empties it, so a check sees
 * only what was logged since the last one. Further tests cover the choice of machines, the
 * arithmetic of the sample event and stalled frames.
 */
#include "analytics/events/RecordingAnalytics.h"
#include "boot/lifecycle/fake_life_cycle.h"
#include "cloud/downloads/DownloadStatsTracker.h"
#include "diagnostics/GivenConfig.h"
#include "diagnostics/profiling/LiveProfilingSystem.h"
#include "engine/host/frame_rate.h"
#include "engine/input/input.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/log/LiveProfilerHooks.h"
#include "foundation/time/clock.h"
#include "persistence/device/IActivityEvents.h"
#include "persistence/device/SystemInfoHelper.h"
#include "ui/views/stack/IViewStackEvents.h"

#include <gtest/gtest.h>

namespace {
struct LiveProfilerTest : testing::Test {
    LiveProfilerTest() {
        FiberCtrl::Begin();
        frameClock = {};
        frameRate = {};
        // The system already exists here, so this value has to be read later than its
        // construction.
        config->EnabledForEveryNthDevice = 1;
    }
    ~LiveProfilerTest() override { frameClock = {}; }

    void Frame(float seconds) {
        ++frameClock.frame;
        frameClock.unscaledStep = seconds;
        FiberCtrl::Step();
    }

    // The value of a parameter in the events that were logged last.
    std::string Logged(const std::string& parameter) {
        // The leading space keeps a name from matching the end of a longer one. It and the equals
        // sign are the 2 added below: in " SampleID=Run" the value starts at 0 + 8 + 2 = 10.
        const auto at = logged.find(" " + parameter + "=");
        if (at == logged.npos) return "none";
        const auto start = at + parameter.size() + 2;
        return logged.substr(start, logged.find_first_of(" \n", start) - start);
    }
    void ExpectLogged(std::initializer_list<std::pair<const char*, const char*>> values) {
        // Kept in a member so that Logged can search the same events afterwards, as Text wouldn't
        // return them again.
        logged = analytics.Text();
        for (const auto& [parameter, value] : values)
            EXPECT_EQ(Logged(parameter), value) << parameter;
    }

    std::string logged;
    GivenConfig<LiveProfilerConfig> config;
    FakeLifeCycle lifeCycle;
    struct : IActivityEvents {
    } activity;
    RecordingAnalytics analytics{AddLiveProfilingEvents};
    SystemInfo systemInfo;
    DownloadStatsTracker downloads;
    IViewStackEvents views;
    // The last member, so it's destroyed before the objects it was built with.
    std::optional<LiveProfilingSystem> system{std::in_place, config,     lifeCycle, activity,
                                              analytics,     systemInfo, downloads, views};
};

struct HeardSamples : ILiveProfilerListener {
    void OnSampleStarted(const LiveProfilerSample& s) override { text += "+" + s.Context; }
    void OnSampleEnded(const LiveProfilerSample& s) override { text += "-" + s.Context; }
    std::string text;
};
}  // namespace

TEST_F(LiveProfilerTest, CountsFramesInTheirBands) {
    LiveProfilerHooks::BeginSample("LevelAttempt", "12", "harbour");
    // The limits are inclusive: 60 and 55 count as above 55, and 30, 20 and 10 as below 30. The
    // lower bands overlap, so the frame at 10 is in all three. Only the frame at 60 reaches the
    // target, which leaves 6 below it.
    for (const float fps : {60, 55, 54, 31, 30, 20, 10}) Frame(1 / fps);
    LiveProfilerHooks::EndSample("LevelAttempt");
    ExpectLogged({{"SampleID", "LevelAttempt"},
                  {"SampleTrigger", "12"},
                  {"SampleContext", "harbour"},
                  {"SampleDurationFrames", "7"},
                  {"SampleFrameCountAbove55FPS", "2"},
                  {"SampleFrameCountBelow30FPS", "3"},
                  {"SampleFrameCountBelow20FPS", "2"},
                  {"SampleFrameCountBelow10FPS", "1"},
                  {"SampleLongestFrameMS", "100"},
                  {"NumFramesBelowTargetFPS", "6"}});
    EXPECT_GT(std::stoi(Logged("MaxApplicationMemoryUsageKB")), 1000);
    EXPECT_GT(std::stoi(Logged("MaxMonoMemoryUsageKB")), 10);
}

TEST_F(LiveProfilerTest, IdleFramesDontCountAsSlow) {
    LiveProfilerHooks::BeginSample("UIView");
    // The frames last 90, 100, 100 and 90 ms. The middle two pass while the player is away and the
    // fourth began then, so only the first counts as slow, and the longest is 90 ms instead of
    // 100.
    for (const bool dozes : {false, true, true, false}) {
        frameRate.isPlayerAway = dozes;
        Frame(dozes ? 0.1f : 0.09f);  // the player comes back during the last one
    }
    Frame(0.016f);
    LiveProfilerHooks::EndSample("UIView");
    ExpectLogged({{"SampleDurationFrames", "5"},
                  {"SampleFrameCountBelow20FPS", "1"},
                  {"SampleLongestFrameMS", "90"},
                  {"UserInteractionSpikeCount", "0"}});
}

TEST_F(LiveProfilerTest, ASlowFrameSoonAfterATouchIsASpike) {
    LiveProfilerHooks::BeginSample("SwitchLocation");
    const auto touch = [&](int quickFrames, int slowFrames) {
        input.PressButton(PointerButton::Left);
        input.PressButton(PointerButton::Left, false);
        input.NextFrame();
        Frame(0.016f);
        // Ends the frame of the tap, so that the frames below follow a touch without containing
        // one.
        input.NextFrame();
        for (int i = 0; i < quickFrames; ++i) Frame(0.016f);
        for (int i = 0; i < slowFrames; ++i) Frame(0.1f);
    };
    // After the first tap 3 quick frames pass, and the two slow ones make a single spike. After
    // the second tap 6 quick frames pass, and the slow one comes too late to be blamed on it.
    touch(2, 2);
    touch(5, 1);
    LiveProfilerHooks::EndSample("SwitchLocation");
    // No trigger was given, so the id is reported in its place.
    ExpectLogged({{"SampleTrigger", "SwitchLocation"},
                  {"UserInteractionCount", "2"},
                  {"UserInteractionSpikeCount", "1"}});
}

TEST_F(LiveProfilerTest, SamplesOfOneIdOverlapOnlyWithUniqueIds) {
    HeardSamples heard;
    system->liveProfiler.AddListener(heard);
    // Adding a listener twice must not make it hear twice: no start or end is repeated in the text
    // below.
    system->liveProfiler.AddListener(heard);
    analytics.Text();
    LiveProfilerHooks::BeginSample("Run", "", "a", "1");
    LiveProfilerHooks::BeginSample("Run", "", "b", "2");
    downloads.DownloadStarted("x");
    // 5000 bytes are 4.88 KB, reported as 4.
    downloads.DownloadCompleted("x", 5000);
    LiveProfilerHooks::EndSample("Run", "1");
    ExpectLogged({{"SampleContext", "a"},
                  {"AssetBundleDownloadsCompleted", "1"},
                  {"AssetBundleKbDownloaded", "4"}});
    // The unique id 2 still belongs to b. The new sample takes its place with an error, and b is
    // dropped without an end, so no "-b" is heard.
    LiveProfilerHooks::BeginSample("Run", "", "c", "2");
    EXPECT_TRUE(analytics.Text().starts_with(
        "clientError errorName=LiveProfiler.BeginSampleCalledTwiceForSameID"));
    // Returning to the foreground discards open samples, which is why ending c logs nothing and
    // isn't heard.
    lifeCycle.ApplicationWillEnterForeground.Raise();
    LiveProfilerHooks::EndSample("Run", "2");
    EXPECT_EQ(analytics.Text(), "");
    EXPECT_EQ(heard.text, "+a+b-a+c");
}

TEST_F(LiveProfilerTest, AllMachinesReportCapabilitiesSomeAreProfiled) {
    EXPECT_TRUE(analytics.Text().starts_with("deviceCapabilities "));
    // 0 switches off samples that are begun and ended, but manually timed ones and the end of boot
    // are still logged.
    config->EnabledForEveryNthDevice = 0;
    LiveProfilerHooks::BeginSample("Run");
    LiveProfilerHooks::EndSample("Run");
    EXPECT_EQ(analytics.Text(), "");
    LiveProfilerHooks::RecordSampleWithManualTiming("systemsResolved", "", "", 1500);
    ExpectLogged({{"SampleID", "systemsResolved"}, {"SampleDurationMS", "1500"}});
    LiveProfilerHooks::LogBootComplete();
    ExpectLogged({{"SampleID", "BootCompleted"}, {"SampleContext", "Boot"}});
    // With the system gone the hooks must do nothing instead of reaching a destroyed object.
    system.reset();
    LiveProfilerHooks::LogBootComplete();
    EXPECT_EQ(analytics.Text(), "");
}

TEST(LiveProfilerEnabler, ChoosesMachinesByTheHashOfTheirIds) {
    EXPECT_EQ(LiveProfilerEnabler::HashOf(""), 371857150);
    // The hash stops at the first null character, so these three characters hash like "a" alone.
    EXPECT_EQ(LiveProfilerEnabler::HashOf("a"), LiveProfilerEnabler::HashOf({"a\0b", 3}));
    GivenConfig<LiveProfilerConfig> config;
    config->EnabledForEveryNthDevice = 10;
    int measuring = 0;
    for (int device = 0; device < 1000; ++device)
        measuring += LiveProfilerEnabler(config, std::to_string(device)).IsEnabled();
    // One in 10 of 1000 ids would be 100, but a hash needn't spread them evenly, hence the wide
    // margin.
    EXPECT_NEAR(measuring, 100, 40);
}

TEST(LiveProfilerSampleEvent, HandlesZeroAndHugeDurations) {
    // 90 frames in 1500 ms are 60 per second. Five frames in no time have no finite rate and give
    // the lowest int, while no frames in no time give 0. A duration of 2^40 ms doesn't fit an int
    // and is held at the maximum.
    const struct {
        std::int64_t milliseconds;
        int frames, rate, duration;
    } cases[] = {{1500, 90, 60, 1500},
                 {0, 0, 0, 0},
                 {0, 5, std::numeric_limits<int>::min(), 0},
                 {1000, 0, 0, 1000},
                 {1ll << 40, 10, 0, std::numeric_limits<int>::max()}};
    for (const auto& one : cases) {
        LiveProfilerSample sample("a", "", "");
        sample.DurationMS = one.milliseconds;
        sample.FrameCountStart = 0;
        sample.FrameCountEnd = one.frames;
        const LiveProfilerSampleEvent event(sample);
        EXPECT_EQ(event.MeanFPS.GetValue(), one.rate);
        EXPECT_EQ(event.SampleDurationMS.GetValue(), one.duration);
    }
}

// ---------------------------------------------------------------- stalled frames
TEST_F(LiveProfilerTest, ReportsFramesThatTakeTooLong) {
    const auto stall = [&](double seconds) {
        // Waits in real time, since the length given to Frame is only 16 ms and wouldn't count as
        // a stall.
        for (const double end = RealTime() + seconds; RealTime() < end;) {
        }
        Frame(0.016f);
        return analytics.Text().starts_with("clientError errorName=ANR Detected");
    };
    // Drops the deviceCapabilities event, because stall looks at the start of the text.
    analytics.Text();
    config->ANRThresholdSeconds = 0.02f;
    lifeCycle.BootCompleted.Raise();
    EXPECT_TRUE(stall(0.03));
    activity.FocusChanged.Raise(false);
    EXPECT_FALSE(stall(0.03));
    config->ReportANRErrors = false;
    EXPECT_FALSE(stall(0.03));
    config->ReportANRErrors = true;
    config->ANRThresholdSeconds = 0;  // the default
    EXPECT_FALSE(stall(0.03));
}
