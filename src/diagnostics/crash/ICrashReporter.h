// How the last run of the program ended.
#pragma once

struct ICrashReporter {
    virtual ~ICrashReporter() = default;
    // Whether the last run ended in an error of the game or in a fault of the program.
    virtual bool DidCrashInLastSession() const = 0;
    // Whether that error told of something in an archive that this program can't read.
    virtual bool CouldNotReadArchiveInLastSession() const { return false; }
};
