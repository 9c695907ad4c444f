// Moments that a profiler may want to measure. Nothing happens without one.
#pragma once
#include "foundation/events/event.h"

#include <string_view>

struct LiveProfilerHooks {
    static inline Event<std::string_view> Sampled;
    static void LogBootComplete() { Sampled.Raise("BootCompleted"); }
};
