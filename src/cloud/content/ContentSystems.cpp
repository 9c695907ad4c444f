#include "ContentSystems.h"

#include "ContentRecords.h"
#include "ISystemContentLoader.h"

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
