#include "ContentSystems.h"

#include "ContentRecords.h"
#include "ISystemContentLoader.h"
#include "diagnostics/crash/ICrashReporter.h"

// Fetches what is still missing if the player was offline, or the game was killed.
static Routine TryAgain(ContentManifestChangeInfo* arriving) {
    if (!arriving->IsFetching()) arriving->FetchMissingArchives();
    co_return;
}

AutogenerationSystem::AutogenerationSystem(
    IExistenceQuerier& existenceQuerier, IDownloadRequestFactory& downloadRequestFactory,
    ISystemContentLoader& systemContentLoader, UrlDatabaseRegistry& urlDatabaseRegistry,
    IManualAssetBundlesHandler& manualAssetBundles, IAssetBundleDownloader& assetBundleDownloader,
    ManifestArchiveDownloader& manifestArrival, IFullScreenManager& fullScreenManager,
    const ICrashReporter& crashes)
    : bundleLocator_(manualAssetBundles, assetBundleDownloader, manifestArrival,
                     crashes.CouldNotReadArchiveInLastSession()),
      assetLoader(downloadRequestFactory, existenceQuerier, bundleLocator_, urlDatabaseRegistry),
      manifestTransition(bundleLocator_, assetLoader, fullScreenManager),
      manifestChangeInfo(bundleLocator_, manifestArrival),
      midChange_(manifestTransition.MidChange.Register(
          [this](const ChangeInfo&) { return TryAgain(&manifestChangeInfo); })) {
    systemContentLoader.RegisterInitializer("Autogeneration", assetLoader.Initialize());
    systemContentLoader.RegisterInitializer("NewContent", TryAgain(&manifestChangeInfo));
    manualAssetBundles.RegisterForAutomaticDownload(
        AutogenerationConstants::BUNDLE_ID,
        [this](const std::string&) { manifestChangeInfo.FetchMissingArchives(); });
}
