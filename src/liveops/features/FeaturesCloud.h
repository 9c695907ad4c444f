// Requests the calendar of live features from the service.
#pragma once
#include "FeatureData.h"
#include "cloud/requests/FeatureRecords.h"
#include "cloud/sync/ICloudSynchronizer.h"
#include "foundation/fibers/fiber.h"

#include <vector>

struct IFeatureManager;
struct IRequestFactory;
struct ITargetingParametersHandler;

// An answer of the service.
struct SynchronizationData {
    std::vector<std::string> reportedRunningFeatureInstances;  // as listed in the request
    std::vector<FeatureData> cloudAvailableFeatures, cloudUnavailableFeatures,
        cloudUpcomingFeatures, cloudUnsupportedFeatures;
    std::optional<std::string> cloudError;  // if set, there are no lists
    int request = 0;                        // number of the request, because answers may be late
};

class FeaturesCloud {
public:
    FeaturesCloud(IRequestFactory& requestFactory,
                  const ITargetingParametersHandler& targetingParameters)
        : requestFactory_(requestFactory), targetingParameters_(targetingParameters) {}

    Routine RefreshFeatures(const IFeatureManager& featureManager,
                            EnumeratorResult<SynchronizationData> result);

private:
    Routine FetchFeatures(FeaturesGetParameters parameters,
                          EnumeratorResult<SynchronizationData> result);

    IRequestFactory& requestFactory_;
    const ITargetingParametersHandler& targetingParameters_;
    int requests_ = 0;
};

struct IFeaturesObserver {
    virtual ~IFeaturesObserver() = default;
    virtual void OnReceiveFeaturesFromServer(const SynchronizationData& synchronizationData) = 0;
};

// Requests the calendar as a part of the synchronisation with the service.
class FeatureSynchronization : public CloudSynchronizable<SynchronizationData> {
public:
    FeatureSynchronization(FeaturesCloud& featuresCloud, const IFeatureManager& featureManager,
                           IFeaturesObserver& featuresObserver)
        : featuresCloud_(featuresCloud),
          featureManager_(featureManager),
          featuresObserver_(featuresObserver) {}

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    Routine Synchronize(EnumeratorResult<std::optional<SynchronizationData>> result) override;
    void OnNewData(const SynchronizationData& data) override {
        featuresObserver_.OnReceiveFeaturesFromServer(data);
    }

private:
    FeaturesCloud& featuresCloud_;
    const IFeatureManager& featureManager_;
    IFeaturesObserver& featuresObserver_;
};

// Requests the calendar again a few seconds after the next upcoming run has begun.
class UpcomingFeatureSyncMonitor {
public:
    explicit UpcomingFeatureSyncMonitor(IFeatureManager& featureManager);

    // Returns the seconds until the request, or 0 if the run has already begun.
    static std::int64_t CalculateNextSyncTime(std::int64_t nextFeatureStart,
                                              std::int64_t serverTime);

private:
    void OnUpcomingFeatureListUpdated();
    Routine RefreshAfter(std::int64_t seconds);

    IFeatureManager& featureManager_;
    Fiber timer_;
    Connection listUpdated_;
};
