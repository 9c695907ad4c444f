// Fetches archives into the cache, and opens cached ones. Each file is checked against the hash in
// its name before it's kept.
#pragma once
#include "DownloadReporter.h"
#include "DownloadResult.h"
#include "DownloadStatsTracker.h"
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <unordered_set>

class BundleCache;

struct IAssetBundleDownloader {
    using Progress = std::function<void(float)>;  // from 0 to 1; may be empty

    virtual ~IAssetBundleDownloader() = default;
    Event<const std::string&> NotFound;  // the service doesn't have the archive with this id
    virtual bool IsAssetBundleCached(const std::string& url) const = 0;

    // Fetches and opens an archive. The id is for analytics and NotFound, and may be empty. If the
    // archive is on this machine, it must be opened within the first step, because
    // AssetBundleAccess::LoadFromCache only runs that one.
    virtual Routine DownloadAssetBundle(std::string url, std::string id,
                                        EnumeratorResult<DownloadResult> result,
                                        Progress onProgress) = 0;
    virtual Routine DownloadAssetBundleIntoCache(std::string url, std::string id,
                                                 EnumeratorResult<bool> success) = 0;

    // Opens a cached archive synchronously.
    virtual DownloadResult LoadAssetBundle(const std::string& url, const std::string& id) = 0;
    // Opens any archive synchronously. If it isn't cached, this also fetches it, which blocks the
    // whole game. Throws if the archive can't be fetched, or is damaged.
    virtual std::shared_ptr<IAssetBundle> LoadAssetBundleFromCache(const std::string& url,
                                                                   const std::string& id) = 0;
};

class AssetBundleDownloader final : public IAssetBundleDownloader {
public:
    AssetBundleDownloader(BundleCache& cache, DownloadReporter& reporter,
                          IDownloadStatsTracker& downloadStatsTracker)
        : cache_(cache), reporter_(reporter), downloadStatsTracker_(downloadStatsTracker) {}

    bool IsAssetBundleCached(const std::string& url) const override;
    Routine DownloadAssetBundle(std::string url, std::string id,
                                EnumeratorResult<DownloadResult> result,
                                Progress onProgress) override;
    Routine DownloadAssetBundleIntoCache(std::string url, std::string id,
                                         EnumeratorResult<bool> success) override;
    DownloadResult LoadAssetBundle(const std::string& url, const std::string& id) override;
    std::shared_ptr<IAssetBundle> LoadAssetBundleFromCache(const std::string& url,
                                                           const std::string& id) override;

private:
    class Session;
    std::shared_ptr<IAssetBundle> Open(const std::string& url);
    Routine Fetch(std::string url, std::string id, EnumeratorResult<std::string> error,
                  Progress onProgress);
    Routine Transfer(std::string url, std::shared_ptr<Session> session, Progress onProgress);

    BundleCache& cache_;
    DownloadReporter& reporter_;
    IDownloadStatsTracker& downloadStatsTracker_;
    std::unordered_set<std::string> openedArchives_;  // shipped archives that have been opened
};
