// Runs everything that mirrors data of the service, one after another. Those whose requests need
// the least authentication run first, so that the device is registered before the others need it.
// Results that need authentication are kept until Deliver is called.
#pragma once
#include "ICloudSynchronizer.h"
#include "SynchronizationState.h"

#include <deque>
#include <vector>

struct IAnalytics;
struct IAuthenticationProviderRepository;
struct IInternetConnectionStatus;

class CloudSynchronizer final : public ICloudSynchronizer,
                                public ISynchronizationEvents,
                                public ICloudSynchronizableDataDistributor {
public:
    CloudSynchronizer(const IAuthenticationProviderRepository& authenticationProviders,
                      const IInternetConnectionStatus& connection, IAnalytics& analytics)
        : authenticationProviders_(authenticationProviders),
          connection_(connection),
          analytics_(analytics) {}

    void RegisterCloudSynchronizable(ICloudSynchronizable& synchronizable, int priority) override {
        entries_.push_back({&synchronizable, priority});
    }
    Routine Synchronize(EnumeratorResult<bool> wasRun, bool isNewSession) override;
    void ToggleSynchronizationForUserAuthenticatedSynchronisers(bool enabled) override;
    bool IsSynchronizationEnabledForUserAuthenticatedSynchronisers() const override {
        return isEnabledForUsers_;
    }
    void Deliver() override;

private:
    struct Entry {
        ICloudSynchronizable* synchronizable;
        int priority;
    };
    struct Fetched {
        ICloudSynchronizable* by;
        std::string user;  // the secret of the player it's for; empty if it's for the device
        std::any data;
    };

    std::vector<ICloudSynchronizable*> SelectDue(bool isNewSession);
    Routine SynchronizeOne(ICloudSynchronizable* synchronizable);
    std::string FindReasonToSkip(const ICloudSynchronizable& synchronizable) const;
    std::string UserOf(const ICloudSynchronizable& synchronizable) const;

    const IAuthenticationProviderRepository& authenticationProviders_;
    const IInternetConnectionStatus& connection_;
    IAnalytics& analytics_;
    SynchronizationState state_;
    std::vector<Entry> entries_;
    std::deque<Fetched> fetched_;
    bool isRunning_ = false, isEnabledForUsers_ = true;
};
