// Measures sections of code while you work on them:
//
//   KORVANE_PROFILE(BeginSample("Pathfinding"));
//   …
//   KORVANE_PROFILE(EndSample());
//
// While korvaneProfilerIsOn is false, these lines do nothing, and their arguments aren't evaluated.
// The command "KorvaneProfiler.LogSamples" shows the results.
#pragma once
#include "foundation/events/event.h"

#include <string>
#include <string_view>
#include <vector>

inline constexpr bool korvaneProfilerIsOn = false;

#define KORVANE_PROFILE(call)                                     \
    do {                                                          \
        if constexpr (korvaneProfilerIsOn) KorvaneProfiler::call; \
    } while (false)

class Commands;
struct IActivityEvents;

class KorvaneProfiler {
public:
    // Samples can be nested. Two open ones can't have the same name.
    static void BeginSample(std::string_view name);
    static void EndSample();  // ends the latest one
    static void StoreSample(std::string_view name, double milliseconds);

    static void LogSampleStack();               // open samples, the latest first
    static std::string ConstructProfileData();  // one line for each: "Pathfinding - 12ms"
    static void Reset();                        // for the next program in this process
    static void LogQuitting();

private:
    struct Open {
        std::string name;
        double start;  // in real time
        int Milliseconds() const;
    };
    struct Timing {
        std::string name;
        double milliseconds;
    };

    static inline std::vector<Open> sampleStack_;
    static inline std::vector<Timing> timings_;  // in the order in which they were first stored
    static inline bool sessionSetup_ = false;
};

class KorvaneProfilerCommandHandler {
public:
    KorvaneProfilerCommandHandler(Commands& commands, IActivityEvents& activityEvents);

private:
    const Connection quitting_;
};
