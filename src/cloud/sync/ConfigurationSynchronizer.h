// Asks the service for newer settings in each synchronisation, before everything else that needs a
// registered device. They take effect when they are delivered; until then, the old ones stay in
// use.
#pragma once
#include "ICloudSynchronizer.h"
#include "foundation/records/json.h"

struct IConfigurationRepository;
struct IConfigurationUpdateController;
struct IRequestFactory;
struct ITargetingParametersHandler;

class ConfigurationSynchronizer final : public CloudSynchronizable<Json> {
public:
    ConfigurationSynchronizer(ICloudSynchronizer& cloudSynchronizer,
                              IRequestFactory& requestFactory,
                              ITargetingParametersHandler& targetingParametersHandler,
                              IConfigurationRepository& repository,
                              IConfigurationUpdateController& updateController);

    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::Device; }
    SynchronizationFrequency GetSynchronizationFrequency() const override {
        return SynchronizationFrequency::Resume;
    }
    Routine Synchronize(EnumeratorResult<std::optional<Json>> document) override;
    void OnNewData(const Json& document) override;

private:
    IRequestFactory& requestFactory_;
    const ITargetingParametersHandler& targetingParametersHandler_;
    const IConfigurationRepository& repository_;
    IConfigurationUpdateController& updateController_;
};
