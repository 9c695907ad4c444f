// Fetches archives by name, from the network or from what is on this machine already.
#pragma once
#include "AssetIdentifier.h"
#include "cloud/downloads/DownloadResult.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

struct IDownloadRequest {
    virtual ~IDownloadRequest() = default;
    // Also opens it. The progress runs from 0 to 1; nobody has to listen to it.
    virtual Routine Download(EnumeratorResult<DownloadResult> result,
                             std::function<void(float)> onProgress) = 0;
};

struct IDownloadRequestFactory {
    virtual ~IDownloadRequestFactory() = default;
    // An archive that doesn't exist is an error: ask IExistenceQuerier before.
    virtual std::shared_ptr<IDownloadRequest> CreateRequest(const AssetIdentifier& assetId) = 0;
};

struct IExistenceQuerier {
    virtual ~IExistenceQuerier() = default;
    virtual bool DoesAssetBundleExist(const AssetIdentifier& assetId) const = 0;
    // On this machine, shipped or fetched. An archive that doesn't exist is an error.
    virtual bool IsAssetBundleCached(const AssetIdentifier& assetId) const = 0;
    // Another number: answers may have changed.
    virtual std::uint64_t Changes() const { return 0; }
};
