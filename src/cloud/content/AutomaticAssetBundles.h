// Finds, fetches and opens archives by their identifiers.
#pragma once
#include "IDownloadRequestFactory.h"
#include "UrlDatabases.h"
#include "cloud/downloads/AssetBundleDownloader.h"
#include "cloud/downloads/UrlGetters.h"
#include "foundation/fibers/fiber.h"

#include <map>

class ExistenceQuerier final : public IExistenceQuerier {
public:
    ExistenceQuerier(UrlDatabaseRegistry& urlDatabase, const ILocalBundles& localBundles,
                     const BundleCache& cache);
    bool DoesAssetBundleExist(const AssetIdentifier& assetId) const override;
    bool IsAssetBundleCached(const AssetIdentifier& assetId) const override;
    std::uint64_t CountChanges() const override;

private:
    const UrlDatabaseRegistry& urlDatabase_;
    const ILocalBundles& localBundles_;
    const BundleCache& cache_;
    std::uint64_t urlChangeCount_ = 0;
    const Connection registeredUrlsChanged_;
};

class AssetIdentifierUrlGetter {
public:
    AssetIdentifierUrlGetter(const IAssetBundleUrlDatabase& urlDatabase,
                             const IUrlGetter& cloudUrlGetter, const IUrlGetter& localUrlGetter,
                             const ILocalBundles& localBundles)
        : urlDatabase_(urlDatabase),
          cloudUrlGetter_(cloudUrlGetter),
          localUrlGetter_(localUrlGetter),
          localBundles_(localBundles) {}
    std::string GetUrl(const AssetIdentifier& assetIdentifier) const;

private:
    const IAssetBundleUrlDatabase& urlDatabase_;
    const IUrlGetter &cloudUrlGetter_, &localUrlGetter_;
    const ILocalBundles& localBundles_;
};

class DownloadRequestFactory final : public IDownloadRequestFactory {
public:
    DownloadRequestFactory(IAssetBundleDownloader& assetBundleDownloader,
                           const AssetIdentifierUrlGetter& urlGetter)
        : assetBundleDownloader_(assetBundleDownloader), urlGetter_(urlGetter) {}
    std::shared_ptr<IDownloadRequest> CreateRequest(const AssetIdentifier& assetId) override;

private:
    IAssetBundleDownloader& assetBundleDownloader_;
    const AssetIdentifierUrlGetter& urlGetter_;
};

// Loads archives synchronously. Never fetches anything.
struct ISynchronousAssetBundleLoader {
    virtual ~ISynchronousAssetBundleLoader() = default;
    virtual bool IsReadyToLoad(const AssetIdentifier& assetId) const = 0;
    virtual std::shared_ptr<IAssetBundle> Load(const AssetIdentifier& assetId) = 0;  // or null
};

class SynchronousAssetBundleLoader final : public ISynchronousAssetBundleLoader {
public:
    SynchronousAssetBundleLoader(const IUrlGetter& cloudUrlGetter,
                                 IAssetBundleDownloader& assetBundleDownloader,
                                 const IAssetBundleUrlDatabase& bundleUrlDatabase,
                                 const ILocalBundles& localBundles)
        : cloudUrlGetter_(cloudUrlGetter),
          assetBundleDownloader_(assetBundleDownloader),
          bundleUrlDatabase_(bundleUrlDatabase),
          localBundles_(localBundles) {}
    bool IsReadyToLoad(const AssetIdentifier& assetId) const override;
    std::shared_ptr<IAssetBundle> Load(const AssetIdentifier& assetId) override;

private:
    const IUrlGetter& cloudUrlGetter_;
    IAssetBundleDownloader& assetBundleDownloader_;
    const IAssetBundleUrlDatabase& bundleUrlDatabase_;
    const ILocalBundles& localBundles_;
};

// One archive, shared by all code that needs it.
struct IAssetBundleAccess {
    virtual ~IAssetBundleAccess() = default;
    virtual std::shared_ptr<IAssetBundle> Get() const = 0;  // null until it's loaded
    virtual bool IsAssetBundleDownloaded() const = 0;
    virtual bool IsAssetBundleLoadedIntoMemory() const = 0;

    // Loads the archive synchronously. Throws if it isn't on this machine.
    virtual void LoadFromCache() = 0;
    // Only puts the archive into the cache. Calls during a download wait for that download. To find
    // out whether it succeeded, ask IsAssetBundleDownloaded.
    virtual Routine Download() = 0;
    virtual bool IsDownloading() const = 0;
    virtual float GetProgress() const = 0;  // from 0 to 1
    virtual void UnloadAssetBundle() = 0;
};

struct IAutomaticAssetBundlesAccessRepository {
    virtual ~IAutomaticAssetBundlesAccessRepository() = default;
    // Only the id is compared, so the tags are those of the first call.
    virtual IAssetBundleAccess& Get(const AssetIdentifier& assetIdentifier) = 0;
};

class AssetBundleAccess final : public IAssetBundleAccess {
public:
    AssetBundleAccess(IDownloadRequestFactory& downloadRequestFactory,
                      const IExistenceQuerier& existenceQuerier, AssetIdentifier assetIdentifier)
        : downloadRequestFactory_(downloadRequestFactory),
          existenceQuerier_(existenceQuerier),
          assetIdentifier_(std::move(assetIdentifier)) {}

    std::shared_ptr<IAssetBundle> Get() const override { return assetBundle_; }
    bool IsAssetBundleDownloaded() const override;
    bool IsAssetBundleLoadedIntoMemory() const override { return assetBundle_ != nullptr; }
    void LoadFromCache() override;
    Routine Download() override;
    bool IsDownloading() const override { return !downloadFiber_.IsTerminated(); }
    float GetProgress() const override { return IsAssetBundleDownloaded() ? 1 : progress_; }
    void UnloadAssetBundle() override { assetBundle_.reset(); }

private:
    Routine FillCache();

    IDownloadRequestFactory& downloadRequestFactory_;
    const IExistenceQuerier& existenceQuerier_;
    const AssetIdentifier assetIdentifier_;
    std::shared_ptr<IAssetBundle> assetBundle_;
    float progress_ = 0;
    Fiber downloadFiber_;
};

class AutomaticAssetBundlesAccessRepository final : public IAutomaticAssetBundlesAccessRepository {
public:
    AutomaticAssetBundlesAccessRepository(IDownloadRequestFactory& downloadRequestFactory,
                                          const IExistenceQuerier& existenceQuerier)
        : downloadRequestFactory_(downloadRequestFactory), existenceQuerier_(existenceQuerier) {}
    IAssetBundleAccess& Get(const AssetIdentifier& assetIdentifier) override;

private:
    IDownloadRequestFactory& downloadRequestFactory_;
    const IExistenceQuerier& existenceQuerier_;
    std::map<std::string, AssetBundleAccess> registry_;
};

// Creates and connects everything that finds and opens archives. Needs the shipped database.
class AutomaticAssetBundlesSystem {
    LocalUrlGetter localUrlGetter_;

public:
    AutomaticAssetBundlesSystem(IAssetBundleDownloader& assetBundleDownloader,
                                const BundleCache& cache, const IUrlGetter& cloudUrlGetter);

    // "shipped", "here" (in the cache), "away" (must be fetched) or "unknown".
    std::string StateOf(const AssetIdentifier& assetId) const;

    UrlDatabaseRegistry urlDatabaseRegistry;
    LocalBundles localBundles;
    AssetIdentifierUrlGetter assetIdentifierUrlGetter;
    DownloadRequestFactory requestFactory;
    ExistenceQuerier existenceQuerier;
    SynchronousAssetBundleLoader synchronousAssetBundleLoader;
    AutomaticAssetBundlesAccessRepository automaticAssetBundlesAccessRepository;
};
