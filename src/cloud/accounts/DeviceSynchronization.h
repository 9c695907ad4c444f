// Registers the device with the service, which then accepts its signed requests. Registers it again
// if something about it has changed, or after 30 days.
#pragma once
#include "DeviceState.h"
#include "cloud/requests/DeviceRecords.h"
#include "cloud/requests/IAuthenticationProviderRepository.h"
#include "cloud/requests/ITargetingParametersHandler.h"
#include "cloud/sync/ICloudSynchronizer.h"

struct IPushNotification;
struct IRequestFactory;
struct ISystemInfo;

struct IDeviceRegistrator {
    virtual ~IDeviceRegistrator() = default;
    // Registers the device now, if that's necessary. Ask IDeviceCache for the outcome.
    virtual Routine CreateOrUpdateDevice() = 0;
};

struct DeviceSynchronizationResult {
    CloudDeviceDTO DeviceData;
    std::string DeviceHash;
};

class DeviceRegistrator : public IDeviceRegistrator,
                          public CloudSynchronizable<DeviceSynchronizationResult> {
public:
    DeviceRegistrator(IRequestFactory& requestFactory, DeviceState& state,
                      const ISystemInfo& systemInfo, const IPushNotification& pushNotification)
        : requestFactory_(requestFactory),
          state_(state),
          systemInfo_(systemInfo),
          pushNotification_(pushNotification) {}

    Routine CreateOrUpdateDevice() override;

    // None, although the request is signed: only results of this mode are applied at once, and the
    // classes that run next already need a registered device.
    AuthenticationMode GetAuthenticationMode() const override { return AuthenticationMode::None; }
    Routine Synchronize(
        EnumeratorResult<std::optional<DeviceSynchronizationResult>> result) override;
    void OnNewData(const DeviceSynchronizationResult& data) override;

    static std::string BuildHash(const LocalDeviceInfoDTO& deviceInfo);

private:
    LocalDeviceInfoDTO BuildDeviceInfo() const;

    IRequestFactory& requestFactory_;
    DeviceState& state_;
    const ISystemInfo& systemInfo_;
    const IPushNotification& pushNotification_;
};

class DeviceAuthenticationProvider : public IAuthenticationProvider {
public:
    DeviceAuthenticationProvider(const ISystemInfo& systemInfo, const IDeviceCache& devices)
        : systemInfo_(systemInfo), devices_(devices) {}
    AuthenticationMode GetAuthorizationMode() const override { return AuthenticationMode::Device; }
    bool IsAvailable() const override { return devices_.HasValidDevice(); }
    std::string GetSecretPart() const override;

private:
    const ISystemInfo& systemInfo_;
    const IDeviceCache& devices_;
};

struct DeviceRegistrationAuthenticationProvider : DeviceAuthenticationProvider {
    using DeviceAuthenticationProvider::DeviceAuthenticationProvider;
    AuthenticationMode GetAuthorizationMode() const override {
        return AuthenticationMode::DeviceRegistration;
    }
    bool IsAvailable() const override { return true; }
};

class DeviceTargetingParametersProvider : public ITargetingParametersProvider {
public:
    explicit DeviceTargetingParametersProvider(const IDeviceCache& devices) : devices_(devices) {}
    Json GetAdditionalTargetingParameters() const override;

private:
    const IDeviceCache& devices_;
};

class DeviceSynchronizationSystem {
public:
    DeviceSynchronizationSystem(IRequestFactory& requestFactory,
                                IPushNotification& pushNotification,
                                IAuthenticationProviderRepository& authenticationProviders,
                                ICloudSynchronizer& cloudSynchronizer,
                                ITargetingParametersHandler& targetingParametersHandler,
                                ISystemInfo& systemInfo);

    DeviceState deviceState;
    DeviceRegistrator deviceRegistrator;

private:
    const DeviceAuthenticationProvider authenticationProvider_;
    const DeviceRegistrationAuthenticationProvider registrationAuthenticationProvider_;
    const DeviceTargetingParametersProvider targetingParametersProvider_{deviceState};
};
