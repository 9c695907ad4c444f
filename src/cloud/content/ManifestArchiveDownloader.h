// Fetches the archives that a newer manifest lists for the player's current place. The manifest
// isn't used before they are here, otherwise the game might not start again without a network.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

struct AssetBundleInfo;
struct IAssetBundleDownloader;
struct IDeviceTier;
struct ILocalBundles;
struct ICurrentPlace;
struct IUrlGetter;

class ManifestArchiveDownloader {
public:
    ManifestArchiveDownloader(IAssetBundleDownloader& downloader, const IUrlGetter& cloudUrlGetter,
                              const ILocalBundles& localBundles, const ICurrentPlace& presentPlace,
                              const IDeviceTier& deviceTier)
        : downloader_(downloader),
          cloudUrlGetter_(cloudUrlGetter),
          localBundles_(localBundles),
          currentPlace_(presentPlace),
          deviceTier_(deviceTier) {}

    // The manifest itself must already be fetched. Also true if it can't be read, because the game
    // then refuses it when switching to it.
    bool IsComplete(const AssetBundleInfo& manifest) const { return FindMissing(manifest).empty(); }
    Routine FetchMissing(AssetBundleInfo manifest);

private:
    std::vector<std::string> FindMissing(const AssetBundleInfo& manifest) const;  // addresses

    IAssetBundleDownloader& downloader_;
    const IUrlGetter& cloudUrlGetter_;
    const ILocalBundles& localBundles_;
    const ICurrentPlace& currentPlace_;
    const IDeviceTier& deviceTier_;
};
