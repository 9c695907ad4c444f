// How the last run of the program ended.
#pragma once

struct ICrashReporter {
    virtual ~ICrashReporter() = default;
    // True if the last run ended with an error of the game or a crash of the program.
    virtual bool DidCrashInLastSession() const = 0;
    // True if that error was about something in an archive that this program can't read.
    virtual bool CouldNotReadArchiveInLastSession() const { return false; }
};
