// Whether the last run of the program ended in a crash.
#pragma once

struct ICrashService {
    virtual ~ICrashService() = default;
    virtual bool DidCrashInLastSession() const = 0;
};
