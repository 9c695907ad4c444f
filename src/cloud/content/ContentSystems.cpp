#include "ContentSystems.h"

#include "ContentRecords.h"
#include "ISystemContentLoader.h"
#include "boot/constants/IConstantsProvider.h"

ManualAssetBundlesSystem::ManualAssetBundlesSystem(IAssetBundleDownloader& assetBundleDownloader,
                                                   IConstantsProvider& constants)
    : handler(assetBundleDownloader,
              {constants.GetConstantValue("AUTOMATIC_ASSETBUNDLES_HOST").value_or(""),
               constants.GetConstantValue("AUTOMATIC_ASSETBUNDLES_GAME_NAME").value_or("")}) {}

AutogenerationSystem::AutogenerationSystem(IExistenceQuerier& existenceQuerier,
                                           IDownloadRequestFactory& downloadRequestFactory,
                                           ISystemContentLoader& systemContentLoader,
                                           UrlDatabaseRegistry& urlDatabaseRegistry,
                                           IManualAssetBundlesHandler& manualAssetBundles,
                                           IFullScreenManager& fullScreenManager)
    : bundleLocator_(manualAssetBundles),
      assetLoader(downloadRequestFactory, existenceQuerier, bundleLocator_, urlDatabaseRegistry),
      manifestTransition(bundleLocator_, assetLoader, fullScreenManager),
      manifestChangeInfo(bundleLocator_) {
    systemContentLoader.RegisterInitializer("Autogeneration", assetLoader.Initialize());
    manualAssetBundles.RegisterForAutomaticDownload(
        AutogenerationConstants::BUNDLE_ID,
        [this](const std::string&) { manifestChangeInfo.Updated.Raise(); });
}
