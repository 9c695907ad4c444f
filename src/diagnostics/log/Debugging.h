// Log lines that stand out while you look for something. The tags are the same as in game texts.
//
//   Debugging::Log("Jumped", Debugging::DebugColor::Green, "Water");
//   writes: Water | <color=green>Jumped</color>
#pragma once
#include "foundation/log/log.h"

struct Debugging {
    enum class DebugColor { White, Green, Red, Yellow };

    static void Log(std::string_view message, DebugColor color, std::string_view group = {}) {
        constexpr const char* names[] = {"white", "green", "red", "yellow"};
        ::Log::Info(LogCategory{"Debugging"}, "{0}{1}<color={2}>{3}</color>", group,
                    group.empty() ? "" : " | ", names[int(color)], message);
    }
};
