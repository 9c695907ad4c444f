#pragma once
#include "ICrashReporter.h"
#include "ICrashService.h"

struct VigiloCrashService : ICrashService {
    explicit VigiloCrashService(ICrashReporter& reporter) : reporter(reporter) {}
    bool DidCrashInLastSession() const override { return reporter.DidCrashInLastSession(); }
    ICrashReporter& reporter;
};
