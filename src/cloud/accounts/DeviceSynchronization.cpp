#include "DeviceSynchronization.h"

#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "engine/host/facts.h"
#include "engine/host/system_language.h"
#include "foundation/files/hash.h"
#include "foundation/records/type_name.h"
#include "liveops/outreach/IPushNotification.h"
#include "persistence/device/ISystemInfo.h"

// ---------------------------------------------------------------- the device's data
LocalDeviceInfoDTO DeviceRegistrator::BuildDeviceInfo() const {
    const auto& known = state_.GetDevice();
    const SystemLanguage language = SystemLanguageOf(hostFacts.language, hostFacts.country);
    return {.Uid = systemInfo_.GetDeviceId(),
            .Type = systemInfo_.GetDeviceType(),
            .Store = systemInfo_.GetStore(),
            .SystemLanguage = std::string(NameOfChoice(language)),
            .PushEnabled = !known || known->PushEnabled,
            .GameThriveId = pushNotification_.GetPlayerId()};
}

// Must include everything from BuildDeviceInfo. Otherwise, it can take 30 days until the service
// gets a change.
std::string DeviceRegistrator::BuildHash(const LocalDeviceInfoDTO& deviceInfo) {
    constexpr const char* version = "1";  // change it to register all devices again
    std::string all;
    for (const auto* const text :
         {&deviceInfo.Uid, &deviceInfo.Type, &deviceInfo.Store, &deviceInfo.SystemLanguage})
        all += text->value_or("");
    all += deviceInfo.PushEnabled ? "True" : "False";
    all += deviceInfo.GameThriveId.value_or("") + version;
    return ToHex(ComputeHash(HashKind::Sha1, all));
}

// ---------------------------------------------------------------- registration
Routine DeviceRegistrator::CreateOrUpdateDevice() {
    const EnumeratorResult<std::optional<DeviceSynchronizationResult>> result;
    co_yield Synchronize(result);
    if (result.value) OnNewData(*result.value);
}

Routine DeviceRegistrator::Synchronize(
    EnumeratorResult<std::optional<DeviceSynchronizationResult>> result) {
    const LocalDeviceInfoDTO deviceInfo = BuildDeviceInfo();
    const std::string hash = BuildHash(deviceInfo);
    if (state_.IsUpToDate(hash)) co_return;
    auto request = requestFactory_.Create(Endpoints::CreateOrUpdateDevice, {deviceInfo});
    co_yield request.Execute();
    const auto& device = request.GetResult().Device;
    if (request.GetResponse().WasSuccessful() && device) result.value = {*device, hash};
}

void DeviceRegistrator::OnNewData(const DeviceSynchronizationResult& data) {
    const CloudDeviceDTO& device = data.DeviceData;
    state_.SetRegistered({device.Id, device.PushEnabled, device.CountryCode}, data.DeviceHash);
}

// ---------------------------------------------------------------- for other modules
std::string DeviceAuthenticationProvider::GetSecretPart() const {
    return systemInfo_.GetDeviceId();
}

Json DeviceTargetingParametersProvider::GetAdditionalTargetingParameters() const {
    const auto& device = devices_.GetDevice();
    return device ? Json::Table({{"countryCode", device->CountryCode}}) : Json::Table({});
}

DeviceSynchronizationSystem::DeviceSynchronizationSystem(
    IRequestFactory& requestFactory, IPushNotification& pushNotification,
    IAuthenticationProviderRepository& authenticationProviders,
    ICloudSynchronizer& cloudSynchronizer, ITargetingParametersHandler& targetingParametersHandler,
    ISystemInfo& systemInfo)
    : deviceRegistrator(requestFactory, deviceState, systemInfo, pushNotification),
      authenticationProvider_(systemInfo, deviceState),
      registrationAuthenticationProvider_(systemInfo, deviceState) {
    cloudSynchronizer.RegisterCloudSynchronizable(deviceRegistrator, 0);
    authenticationProviders.Register(authenticationProvider_);
    authenticationProviders.Register(registrationAuthenticationProvider_);
    targetingParametersHandler.RegisterTargetingParametersProvider(targetingParametersProvider_);
}
