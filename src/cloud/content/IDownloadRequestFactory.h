// Fetches archives by name, if they aren't on this machine yet.
#pragma once
#include "AssetIdentifier.h"
#include "cloud/downloads/DownloadResult.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IDownloadRequest {
    virtual ~IDownloadRequest() = default;
    // Also opens the archive. The progress runs from 0 to 1; onProgress may be empty.
    virtual Routine Download(EnumeratorResult<DownloadResult> result,
                             std::function<void(float)> onProgress) = 0;
};

struct IDownloadRequestFactory {
    virtual ~IDownloadRequestFactory() = default;
    // Throws if there is no such archive: ask IExistenceQuerier first.
    virtual std::shared_ptr<IDownloadRequest> CreateRequest(const AssetIdentifier& assetId) = 0;
};

struct IExistenceQuerier {
    virtual ~IExistenceQuerier() = default;
    virtual bool DoesAssetBundleExist(const AssetIdentifier& assetId) const = 0;
    // True if it's on this machine, shipped or fetched. Throws if there is no such archive.
    virtual bool IsAssetBundleCached(const AssetIdentifier& assetId) const = 0;
    // If this number changes, the answers may have changed.
    virtual std::uint64_t CountChanges() const { return 0; }
};
