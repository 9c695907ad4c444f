#include "AutomaticAssetBundles.h"

#include "cloud/downloads/BundleCache.h"
#include "engine/assets/asset_loader.h"

#include <algorithm>

// ---------------------------------------------------------------- which archives exist
ExistenceQuerier::ExistenceQuerier(UrlDatabaseRegistry& urlDatabase,
                                   const ILocalBundles& localBundles, const BundleCache& cache)
    : urlDatabase_(urlDatabase),
      localBundles_(localBundles),
      cache_(cache),
      registeredUrlsChanged_(
          urlDatabase.RegisteredUrlsChanged.Connect([this] { ++urlChangeCount_; })) {}

bool ExistenceQuerier::DoesAssetBundleExist(const AssetIdentifier& assetId) const {
    return urlDatabase_.IdExists(assetId);
}

bool ExistenceQuerier::IsAssetBundleCached(const AssetIdentifier& assetId) const {
    const AssetBundleDatabaseEntry& entry = urlDatabase_.GetEntry(assetId);
    return localBundles_.IsBundleLocal(entry) || cache_.IsCached(entry.Filename);
}

std::uint64_t ExistenceQuerier::CountChanges() const {
    return urlChangeCount_ + cache_.CountChanges();
}

std::string AssetIdentifierUrlGetter::GetUrl(const AssetIdentifier& assetIdentifier) const {
    const AssetBundleDatabaseEntry& entry = urlDatabase_.GetEntry(assetIdentifier);
    const IUrlGetter& getter =
        localBundles_.IsBundleLocal(entry) ? localUrlGetter_ : cloudUrlGetter_;
    return getter.GetUrl(entry.Filename);
}

// ---------------------------------------------------------------- requests
namespace {
struct DownloadRequest final : IDownloadRequest {
    DownloadRequest(IAssetBundleDownloader& downloader, std::string url, std::string id)
        : downloader(downloader), url(std::move(url)), id(std::move(id)) {}

    Routine Download(EnumeratorResult<DownloadResult> result,
                     std::function<void(float)> onProgress) override {
        if (onProgress) onProgress(0);
        return downloader.DownloadAssetBundle(url, id, std::move(result), std::move(onProgress));
    }

    IAssetBundleDownloader& downloader;
    const std::string url, id;
};
}  // namespace

std::shared_ptr<IDownloadRequest> DownloadRequestFactory::CreateRequest(
    const AssetIdentifier& assetId) {
    return std::make_shared<DownloadRequest>(assetBundleDownloader_, urlGetter_.GetUrl(assetId),
                                             assetId.GetFilenameId());
}

bool SynchronousAssetBundleLoader::IsReadyToLoad(const AssetIdentifier& assetId) const {
    const AssetBundleDatabaseEntry& entry = bundleUrlDatabase_.GetEntry(assetId);
    return localBundles_.IsBundleLocal(entry) ||
           assetBundleDownloader_.IsAssetBundleCached(cloudUrlGetter_.GetUrl(entry.Filename));
}

std::shared_ptr<IAssetBundle> SynchronousAssetBundleLoader::Load(const AssetIdentifier& assetId) {
    const AssetBundleDatabaseEntry& entry = bundleUrlDatabase_.GetEntry(assetId);
    if (localBundles_.IsBundleLocal(entry))
        return OpenArchive(StreamingAssetsUrlGetter().GetUrl(entry.Filename)).value_or(nullptr);
    return assetBundleDownloader_
        .LoadAssetBundle(cloudUrlGetter_.GetUrl(entry.Filename), assetId.GetFilenameId())
        .assetBundle;
}

// ---------------------------------------------------------------- shared access
bool AssetBundleAccess::IsAssetBundleDownloaded() const {
    return existenceQuerier_.DoesAssetBundleExist(assetIdentifier_) &&
           existenceQuerier_.IsAssetBundleCached(assetIdentifier_);
}

void AssetBundleAccess::LoadFromCache() {
    if (!IsAssetBundleDownloaded())
        throw std::logic_error(
            "Trying to load asset bundle from cache, when the bundle did not exist in cache. Use "
            "`IAssetBundleAccess.Download` to download the bundle to cache.");
    const EnumeratorResult<DownloadResult> result;
    Fiber load(downloadRequestFactory_.CreateRequest(assetIdentifier_)->Download(result, {}),
               FiberBucket::Manual);
    // One step is enough, unless the archive is damaged and has to be fetched again.
    load.Step();
    if (result.value.assetBundle) assetBundle_ = result.value.assetBundle;
}

Routine AssetBundleAccess::Download() {
    if (downloadFiber_.IsTerminated()) downloadFiber_.Start(FillCache());
    while (!downloadFiber_.IsTerminated()) co_yield NextStep;
}

Routine AssetBundleAccess::FillCache() {
    const EnumeratorResult<DownloadResult> result;  // the opened archive isn't needed
    co_yield downloadRequestFactory_.CreateRequest(assetIdentifier_)
        ->Download(result,
                   [this](float progress) { progress_ = std::clamp(progress, 0.0f, 1.0f); });
}

IAssetBundleAccess& AutomaticAssetBundlesAccessRepository::Get(
    const AssetIdentifier& assetIdentifier) {
    return registry_
        .try_emplace(assetIdentifier.Id, downloadRequestFactory_, existenceQuerier_,
                     assetIdentifier)
        .first->second;
}

// ---------------------------------------------------------------- the whole system
AutomaticAssetBundlesSystem::AutomaticAssetBundlesSystem(
    IAssetBundleDownloader& assetBundleDownloader, const BundleCache& cache,
    const IUrlGetter& cloudUrlGetter)
    : urlDatabaseRegistry(AssetBundleUrlDatabase::ReadShipped()),
      assetIdentifierUrlGetter(urlDatabaseRegistry, cloudUrlGetter, localUrlGetter_, localBundles),
      requestFactory(assetBundleDownloader, assetIdentifierUrlGetter),
      existenceQuerier(urlDatabaseRegistry, localBundles, cache),
      synchronousAssetBundleLoader(cloudUrlGetter, assetBundleDownloader, urlDatabaseRegistry,
                                   localBundles),
      automaticAssetBundlesAccessRepository(requestFactory, existenceQuerier) {}

std::string AutomaticAssetBundlesSystem::StateOf(const AssetIdentifier& assetId) const {
    if (!urlDatabaseRegistry.IdExists(assetId)) return "unknown";
    if (localBundles.IsBundleLocal(urlDatabaseRegistry.GetEntry(assetId))) return "shipped";
    return existenceQuerier.IsAssetBundleCached(assetId) ? "here" : "away";
}
