#include "diagnostics/GivenConfig.h"
#include "diagnostics/crash/VigiloPerformanceLogger.h"
#include "diagnostics/crash/VigiloWrapper.h"
#include "diagnostics/profiling/LiveProfilerSample.h"
#include "engine/files/temporary_folder.h"
#include "foundation/files/file_system.h"
#include "liveops/features/IFeatureActivatorRegistry.h"
#include "liveops/placements/IPlacementRunner.h"

#include <gtest/gtest.h>

namespace {
struct SilentProfiler : ILiveProfiler {
    void AddListener(ILiveProfilerListener& added) override { listener = &added; }
    void TrackUserInteraction() override {}
    void BeginSample(std::string_view, std::string_view, std::string_view,
                     std::string_view) override {}
    void EndSample(std::string_view, std::string_view) override {}
    void SampleTimeSinceBoot(std::string_view) override {}
    void RecordSampleWithManualTiming(std::string_view, std::string_view, std::string_view,
                                      std::int64_t) override {}
    ILiveProfilerListener* listener = nullptr;
};

struct MomentsTest : testing::Test {
    // The names of the latest moments that have ended.
    std::string Ended() const {
        std::string names;
        for (const Moment& moment : vigilo.LatestMoments().Latest()) names += moment.name + " ";
        return names;
    }
    void Measure(const LiveProfilerSample& sample) {
        profiler.listener->OnSampleStarted(sample);
        profiler.listener->OnSampleEnded(sample);
    }
    std::string Log() const {
        return FileSystem::ReadAllText(folder / "session.log").value_or("none");
    }

    const TemporaryFolder folder;
    VigiloWrapper vigilo{folder.path};
    SilentProfiler profiler;
    IPlacementEvents placements;
    IFeatureActivatorEvents features;
    GivenConfig<VigiloPerformanceLoggingConfig> config;
    const VigiloPerformanceLogger logger{vigilo, profiler, placements, features, config};
};
}  // namespace

TEST_F(MomentsTest, OnlySamplesCanBeSwitchedOff) {
    config->Enabled = false;
    features.BeforeFeatureActivated.Raise("Picnic");
    features.AfterFeatureActivated.Raise("Picnic");
    placements.OnBeforePlacementOpened.Raise("Offer");
    Measure({"LevelAttempt", "12", "harbour"});
    EXPECT_EQ(Ended(), "FeatureActivated:Picnic ");
    placements.OnAfterPlacementClosed.Raise("Offer");
    config->Enabled = true;
    Measure({"LevelAttempt", "12", "harbour"});
    EXPECT_EQ(Ended(), "FeatureActivated:Picnic Placement:Offer LevelAttempt ");
}

TEST_F(MomentsTest, ASampleThatTookTimeIsDescribed) {
    LiveProfilerSample sample("LevelAttempt", "12", "harbour");
    Measure(sample);
    EXPECT_EQ(Log().find("Trigger"), std::string::npos);

    sample.DurationMS = 3000;
    sample.FrameCountEnd = sample.FrameCountStart + 100;
    sample.FramesBelowTargetFPS = 7;
    sample.LongestFrameMS = 81;
    sample.MaxTextureMemoryUsageKB = 512;
    sample.MaxApplicationMemoryUsageKB = 2097152;
    sample.MaxMonoMemoryUsageKB = 1536;
    Measure(sample);
    EXPECT_TRUE(
        Log().ends_with(" ms\n"
                        "    Id = LevelAttempt\n"
                        "    Trigger = 12\n"
                        "    Context = harbour\n"
                        "    FramesBelowTargetFPS = 7\n"
                        "    LongestFrameMS = 81\n"
                        "    DurationMS = 3000\n"
                        "    MeanFPS = 33.33\n"
                        "    MaxTextureMemoryUsage = 512KB\n"
                        "    MaxApplicationMemoryUsage = 2GB\n"
                        "    MaxMonoMemoryUsage = 1.5MB\n"))
        << Log();
    EXPECT_EQ(VigiloPerformanceLogger::FormatMemorySize(1048575), "1024MB");
}
