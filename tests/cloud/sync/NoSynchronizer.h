// For tests of modules that register as synchronizables, and are called by the test itself.
#pragma once
#include "cloud/sync/ICloudSynchronizer.h"

struct NoSynchronizer : ICloudSynchronizer {
    void RegisterCloudSynchronizable(ICloudSynchronizable&, int) override {}
    Routine Synchronize(EnumeratorResult<bool>, bool) override { co_return; }
    void ToggleSynchronizationForUserAuthenticatedSynchronisers(bool) override {}
    bool IsSynchronizationEnabledForUserAuthenticatedSynchronisers() const override {
        return false;
    }
};
