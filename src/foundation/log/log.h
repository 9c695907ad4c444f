// The log: Log::Warning(ads, "No offer {0}", id), from any thread. Without a transport, a call
// costs one comparison and formats nothing.
#pragma once
#include "foundation/text/format.h"

#include <atomic>

// The part of the game that a message comes from.
struct LogCategory {
    const char* name;
};

// The order matters: filters compare levels with >= and <, so a new level must stand at its rank.
// With Off as the minimum, even Fatal is dropped.
enum class LogLevel { Trace, Debug, Info, Warning, Error, Fatal, Off };

// Each function tests the transport count, then wraps its arguments as FormatArgument and passes
// them to Write. The caller's argument expressions are evaluated in any case, even when nothing is
// logged.
class Log {
public:
    template <class... Arguments> static void Debug(const LogCategory& category,
                                                    std::string_view pattern,
                                                    const Arguments&... arguments) {
        if (IsEnabled()) Write(LogLevel::Debug, category, pattern, {FormatArgument(arguments)...});
    }
    template <class... Arguments> static void Info(const LogCategory& category,
                                                   std::string_view pattern,
                                                   const Arguments&... arguments) {
        if (IsEnabled()) Write(LogLevel::Info, category, pattern, {FormatArgument(arguments)...});
    }
    template <class... Arguments> static void Warning(const LogCategory& category,
                                                      std::string_view pattern,
                                                      const Arguments&... arguments) {
        if (IsEnabled())
            Write(LogLevel::Warning, category, pattern, {FormatArgument(arguments)...});
    }
    template <class... Arguments> static void Error(const LogCategory& category,
                                                    std::string_view pattern,
                                                    const Arguments&... arguments) {
        if (IsEnabled()) Write(LogLevel::Error, category, pattern, {FormatArgument(arguments)...});
    }

    // Check this before you build an expensive text.
    static bool IsEnabled() { return transports_.load(std::memory_order_relaxed) != 0; }

private:
    // The list lives only until the calling statement ends, so the text must be formatted before
    // this returns, as Logger::Write does.
    static void Write(LogLevel level, const LogCategory& category, std::string_view pattern,
                      std::initializer_list<FormatArgument> arguments);

    friend class Logger;
    // Copy of the size of Logger's list, updated under its lock. Relaxed reads are enough, because
    // Logger::Write checks the list itself again; a message sent just as the first transport is
    // added may be skipped.
    static inline std::atomic<int> transports_ = 0;
};
