// Measures sections of code while somebody works on them:
//
//   KORVANE_PROFILE(BeginSample("Pathfinding"));
//   …
//   KORVANE_PROFILE(EndSample());
//
// While this constant is off, such lines do nothing, and their arguments aren't looked at. The
// command "KorvaneProfiler.LogSamples" tells what was measured.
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
    // They nest; no two open ones have the same name.
    static void BeginSample(std::string_view name);
    static void EndSample();  // the one that began last
    static void StoreSample(std::string_view name, double milliseconds);

    static void LogSampleStack();               // those that are open, the latest first
    static std::string ConstructProfileData();  // a line for each: "Pathfinding - 12ms"
    static void Reset();                        // another program begins in this process
    static void NoteQuitting();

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
    static inline std::vector<Timing> timings_;  // in the order in which they came
    static inline bool sessionSetup_ = false;
};

class KorvaneProfilerCommandHandler {
public:
    KorvaneProfilerCommandHandler(Commands& commands, IActivityEvents& activityEvents);

private:
    const Connection quitting_;
};
