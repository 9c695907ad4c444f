// A log for callers that have plain texts as categories and messages that may be slow to build:
//
//   KorvaneLogger::Log::Info("Localization", [&] { return "Missing: " + ListOf(keys); });
//
// The function is only called if its message is logged. This isn't a logger of its own: level,
// disabled categories and transports are those of Logger::Shared().
#pragma once
#include "foundation/log/logger.h"

namespace KorvaneLogger {
struct Category {
    static const Category AppTracking;

    Category(std::string id) : ID(std::move(id)) {}
    Category(const char* id) : ID(id) {}
    operator std::string_view() const { return ID; }
    bool operator==(const Category&) const = default;

    std::string ID;
};
inline const Category Category::AppTracking = "AppTracking";

struct Log {
    template <class Message> static void Trace(std::string_view category, const Message& message) {
        Write(LogLevel::Trace, category, message);
    }
    template <class Message> static void Debug(std::string_view category, const Message& message) {
        Write(LogLevel::Debug, category, message);
    }
    template <class Message> static void Info(std::string_view category, const Message& message) {
        Write(LogLevel::Info, category, message);
    }
    template <class Message>
    static void Warning(std::string_view category, const Message& message) {
        Write(LogLevel::Warning, category, message);
    }
    template <class Message> static void Error(std::string_view category, const Message& message) {
        Write(LogLevel::Error, category, message);
    }
    template <class Message> static void Fatal(std::string_view category, const Message& message) {
        Write(LogLevel::Fatal, category, message);
    }

private:
    template <class Message>
    static void Write(LogLevel level, std::string_view category, const Message& message) {
        Logger& logger = Logger::Shared();
        if (logger.WouldLog(level, category)) logger.Write(level, category, "{0}", {message()});
    }
};
}  // namespace KorvaneLogger
