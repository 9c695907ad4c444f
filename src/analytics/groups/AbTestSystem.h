// The A/B tests that the player is in. They're refreshed when the game starts, when the player
// returns to it, and after each level.
#pragma once
#include "AbTestModel.h"
#include "PersistableStateHandler.h"
#include "ServerTests.h"
#include "cloud/sync/ICloudSynchronizer.h"

#include <variant>

class Commands;

class AbTestCloudSynchronizable final : public CloudSynchronizable<std::monostate> {
public:
    AbTestCloudSynchronizable(ICloudSynchronizer& cloudSynchronizer, IAbTestModel& abTestModel)
        : abTestModel_(abTestModel) {
        cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
    }
    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    // Returns no data, because the model handles the answer itself.
    Routine Synchronize(EnumeratorResult<std::optional<std::monostate>>) override {
        return abTestModel_.RefreshAbTests();
    }
    void OnNewData(const std::monostate&) override {}

private:
    IAbTestModel& abTestModel_;
};

class AbTestSystem {
public:
    AbTestSystem(IAnalytics& analytics, const ITargetingParametersHandler& targetingParameters,
                 ICloudResponseEvents& responses, IRequestMetaDataDecoratorRegistry& decorators,
                 const IUserSettingsGetter<ActiveTestsPersistableState>& userSettings,
                 IRequestFactory& requests, ICloudSynchronizer& cloudSynchronizer,
                 Commands& commands);

private:
    void PrintGroups() const;

    PersistableStateHandler state_;
    const ab_tests::AnalyticsReporter reporter_;

public:
    AbTestModel abTestModel;

private:
    AbTestCloudSynchronizable synchronizable_;
    const ActiveServerAbTestRequestMetaDataProvider serverTests_;
    const ActiveAnyAbTestRequestMetaDataProvider anyTests_;
    const CloudMetaDataListener listener_;
};
