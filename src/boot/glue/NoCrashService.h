// Stands in until crashes are reported.
#pragma once
#include "ICrashService.h"

struct NoCrashService : ICrashService {
    bool DidCrashInLastSession() const override { return false; }
};
