/*
 * Asks the service for a configuration document, sending the current version and the targeting
 * parameters. Synchronize only fetches; a newer document reaches the update controller later,
 * through OnNewData. Until then, the repository and its version stay as they are.
 */
#include "ConfigurationSynchronizer.h"

#include "boot/configuration/IConfigurationRepository.h"
#include "cloud/requests/ConfigurationRecords.h"
#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/ITargetingParametersHandler.h"
#include "foundation/log/log.h"

static constexpr LogCategory cloudConfiguration{"CloudConfiguration"};

ConfigurationSynchronizer::ConfigurationSynchronizer(
    ICloudSynchronizer& cloudSynchronizer, IRequestFactory& requestFactory,
    ITargetingParametersHandler& targetingParametersHandler, IConfigurationRepository& repository,
    IConfigurationUpdateController& updateController)
    : requestFactory_(requestFactory),
      targetingParametersHandler_(targetingParametersHandler),
      repository_(repository),
      updateController_(updateController) {
    // The priority only counts among objects with the same authentication mode.
    cloudSynchronizer.RegisterCloudSynchronizable(*this, 10);
}

Routine ConfigurationSynchronizer::Synchronize(EnumeratorResult<std::optional<Json>> document) {
    auto request = requestFactory_.Create(
        Endpoints::ConfigurationGet,
        {repository_.GetVersion(), targetingParametersHandler_.GetTargetingParameters()});
    co_yield request.Execute();
    const CloudResponse& response = request.GetResponse();
    // After a failed request the result stays empty, so the current settings remain in use.
    if (!response.WasSuccessful()) co_return;
    const Json& newer = request.GetResult().Configuration;
    // An empty document is normal if the return code says that the version is already the latest.
    // Otherwise it's logged, and the result stays empty in both cases.
    if (!newer.Members().empty())
        document.value = newer;
    else if (response.GetReturnCode() != ReturnCode::NoErrorAlreadyLatestVersion)
        Log::Error(cloudConfiguration, "Was expecting newer configuration but it was null");
}

void ConfigurationSynchronizer::OnNewData(const Json& document) {
    updateController_.UpdateRepository(document);
}
