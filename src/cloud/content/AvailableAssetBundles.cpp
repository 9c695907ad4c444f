#include "AvailableAssetBundles.h"

#include "cloud/requests/Endpoints.h"
#include "cloud/requests/IRequestFactory.h"
#include "cloud/requests/ITargetingParametersHandler.h"
#include "foundation/log/log.h"
#include "persistence/device/ISystemInfo.h"

static constexpr LogCategory assetBundles{"AssetBundles"};

AvailableAssetBundleHandler::AvailableAssetBundleHandler(
    ICloudSynchronizer& cloudSynchronizer, IRequestFactory& requestFactory,
    const ITargetingParametersHandler& targetingParametersHandler, const ISystemInfo& systemInfo)
    : requestFactory_(requestFactory), targetingParametersHandler_(targetingParametersHandler) {
    const int version = std::atoi(systemInfo.GetVersionCode().c_str());
    if (state_.LastSeenBundleVersion != version) {
        state_ = {.LastSeenBundleVersion = version};
        storage_.Save(state_);
    }
    cloudSynchronizer.RegisterCloudSynchronizable(*this, 0);
}

Routine AvailableAssetBundleHandler::Synchronize(
    EnumeratorResult<std::optional<AssetBundlesGetResult>> result) {
    auto request = requestFactory_.Create(Endpoints::AssetBundlesGet,
                                          {state_.AvailableAssetBundlesVersion,
                                           targetingParametersHandler_.GetTargetingParameters()});
    co_yield request.Execute();
    const CloudResponse& response = request.GetResponse();
    if (!response.WasSuccessful()) co_return;
    if (response.GetReturnCode() == ReturnCode::NoErrorAlreadyLatestVersion)
        Log::Info(assetBundles, "Available asset bundle list already up to date. Version: {0}",
                  request.GetResult().Version);
    else
        result.value = request.GetResult();
}

void AvailableAssetBundleHandler::OnNewData(const AssetBundlesGetResult& data) {
    Log::Info(assetBundles,
              "[AssetBundleManager](LoadAvailableAssetBundlesInternalCr) "
              "PersistedAvailableAssetBundlesVersion={0}, latestVersion={1}, "
              "latestAvailableAssetBundles.count={2}",
              state_.AvailableAssetBundlesVersion, data.Version,
              data.AssetBundles ? data.AssetBundles->size() : 0);
    if (!data.AssetBundles) return;
    state_.AvailableAssetBundles.clear();
    for (const auto& [id, listed] : *data.AssetBundles) {
        if (listed.URL.empty())
            Log::Warning(assetBundles, "The archive \"{0}\" is listed without an address", id);
        state_.AvailableAssetBundles[id] = {listed.URL, listed.Filename, listed.UpdatedAt,
                                            listed.ExternalId};
    }
    state_.AvailableAssetBundlesVersion = data.Version;
    storage_.Save(state_);
    AvailableAssetBundlesUpdated.Raise(state_.AvailableAssetBundles);
}
