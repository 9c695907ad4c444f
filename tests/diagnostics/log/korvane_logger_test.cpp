/*
 * Checks that log messages are built only if they will be recorded, and that Debugging wraps its
 * lines in colour tags. RecordedLog collects the lines, and Take returns them as text.
 */
#include "diagnostics/log/Debugging.h"
#include "diagnostics/log/KorvaneLogger.h"
#include "foundation/log/recorded_log.h"

#include <gtest/gtest.h>

TEST(KorvaneLogger, CreatesOnlyMessagesThatAreLogged) {
    using KorvaneLogger::Log;
    int made = 0;
    const auto message = [&] { return "message " + std::to_string(++made); };
    // No RecordedLog exists yet, so even a fatal message must not be built.
    Log::Fatal("Teams", message);
    RecordedLog log;
    Logger& logger = Logger::Shared();
    logger.SetLogLevel(LogLevel::Info);
    logger.DisableCategory("Teams");
    Log::Debug("Localization", message);
    Log::Error("Teams", message);
    EXPECT_EQ(made, 0);

    // Category names are case-sensitive: "teams" passes while "Teams" is disabled.
    Log::Info("teams", message);
    Log::Warning(KorvaneLogger::Category::AppTracking, message);
    logger.SetDisabledCategories({});
    logger.SetLogLevel(LogLevel::Trace);
    // Braces in a message are kept, not treated as a placeholder.
    Log::Fatal("Teams", [] { return "{0} as it stands"; });
    EXPECT_EQ(log.Take(),
              "info teams: message 1\nwarning AppTracking: message 2\n"
              "fatal Teams: {0} as it stands\n");
}

TEST(Debugging, ColoursItsLines) {
    RecordedLog log;
    Debugging::Log("Jumped", Debugging::DebugColor::Yellow, "Water");
    Debugging::Log("Landed", Debugging::DebugColor::Red);
    EXPECT_EQ(log.Take(),
              "info Debugging: Water | <color=yellow>Jumped</color>\n"
              "info Debugging: <color=red>Landed</color>\n");
}
