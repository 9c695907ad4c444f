#include "KorvaneGwsCoreSystem.h"

#include "boot/constants/IConstantsProvider.h"

KorvaneGwsCoreSystem::KorvaneGwsCoreSystem(IInstallTime& installTime, ISystemInfo& systemInfo,
                                           IBuildProperties& buildProperties, IInstallId& installId,
                                           IConstantsProvider& constants, IWebRequestFactory& web)
    : requestBuilder(systemInfo, buildProperties, installId, serverInformation),
      cloudRequestRunner(MakeConfiguration(constants),
                         {requestBuilder, serverInformation, authenticationProviderRepository,
                          cloudResponseEvents, installId, web}),
      targetingParametersProvider_(installTime, systemInfo) {
    targetingParametersHandler.RegisterTargetingParametersProvider(targetingParametersProvider_);
}

CloudRequestConfiguration KorvaneGwsCoreSystem::MakeConfiguration(
    const IConstantsProvider& constants) const {
    const std::string& changed = changedCloudUrl.GetCloudUrl();
    return {
        .Host = changed.empty() ? constants.GetConstantValue("CLOUD_URL").value_or("") : changed,
        .SharedGameSecret = constants.GetConstantValue("SHARED_GAME_SECRET").value_or("")};
}
