// How the last run of the program ended.
#pragma once

struct ICrashReporter {
    virtual ~ICrashReporter() = default;
    // Whether the last run ended in an error of the game or in a fault of the program.
    virtual bool DidCrashInLastSession() const = 0;
};
