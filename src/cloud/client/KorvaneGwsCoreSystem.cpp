#include "KorvaneGwsCoreSystem.h"

#include "boot/constants/IConstantsProvider.h"
#include "engine/web/service_handshake.h"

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
    const auto valueOf = [&](const char* name) {
        return constants.GetConstantValue(name).value_or("");
    };
    const std::string usual = valueOf("CLOUD_URL"), secret = valueOf("SHARED_GAME_SECRET"),
                      host = changedCloudUrl.ApplyOverride(usual);
    if (host != usual) Handshake::RequireHandshake(host, secret);
    return {.Host = host, .SharedGameSecret = secret};
}
