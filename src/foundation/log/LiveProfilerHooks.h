// Measures a part of the game with one line, from anywhere. Does nothing without a profiler:
//
//   LiveProfilerHooks::BeginSample("SwitchLocation", location);
//   co_yield OnExit([] { LiveProfilerHooks::EndSample("SwitchLocation"); });
#pragma once
#include "ILiveProfiler.h"

#include <string>

// Forwards measurements to the one profiler that LiveProfiler points to, and returns at once while
// that is null. A level's loading and playing are samples with the fixed ids "LoadLevel" and
// "PlayLevel", so their end calls need no level. The start calls go through BeginLevelSample,
// which turns the level into a trigger and a context.
struct LiveProfilerHooks {
    static inline ILiveProfiler* LiveProfiler = nullptr;  // set and reset by its owner

    // A sample begun with a uniqueSampleId must be ended with the same one, since EndSample passes
    // on just these two ids to find it.
    static void BeginSample(std::string_view sampleID, std::string_view trigger = {},
                            std::string_view context = {}, std::string_view uniqueSampleId = {}) {
        if (LiveProfiler) LiveProfiler->BeginSample(sampleID, trigger, context, uniqueSampleId);
    }
    static void EndSample(std::string_view sampleID, std::string_view uniqueSampleId = {}) {
        if (LiveProfiler) LiveProfiler->EndSample(sampleID, uniqueSampleId);
    }
    static void RecordSampleWithManualTiming(std::string_view sampleID, std::string_view trigger,
                                             std::string_view context, std::int64_t milliseconds) {
        if (LiveProfiler)
            LiveProfiler->RecordSampleWithManualTiming(sampleID, trigger, context, milliseconds);
    }
    // Level must be an ILevelProxy.
    template <class Level> static void LoadLevelLoadStart(const Level& level) {
        BeginLevelSample("LoadLevel", level);
    }
    static void LogLevelLoadEnd() { EndSample("LoadLevel"); }
    template <class Level> static void PlayLevelStart(const Level& level) {
        BeginLevelSample("PlayLevel", level);
    }
    static void PlayLevelEnd() { EndSample("PlayLevel"); }

    static void TrackUserInteraction() {
        if (LiveProfiler) LiveProfiler->TrackUserInteraction();
    }
    static void LogBootComplete() {
        if (LiveProfiler) LiveProfiler->SampleTimeSinceBoot("BootCompleted");
    }

private:
    template <class Level>
    static void BeginLevelSample(std::string_view sampleID, const Level& level) {
        // The check comes before the text is built, so without a profiler the level isn't even
        // asked for its number. Level 12 gives the trigger "Level_12".
        if (LiveProfiler)
            LiveProfiler->BeginSample(sampleID, "Level_" + std::to_string(level.HumanNumber()),
                                      level.DisplayName(), {});
    }
};
