// Until somebody calls those who register here, they have to look after themselves.
#pragma once
#include "ICloudSynchronizer.h"

struct NoSynchronizer : ICloudSynchronizer {
    void RegisterCloudSynchronizable(ICloudSynchronizable&, int) override {}
    Routine Synchronize(EnumeratorResult<bool>, bool) override { co_return; }
    void ToggleSynchronizationForUserAuthenticatedSynchronisers(bool) override {}
    bool IsSynchronizationEnabledForUserAuthenticatedSynchronisers() const override {
        return false;
    }
};
