// A newer manifest has arrived when the archives are here, too, that it lists for the player's
// present place: with less, the game couldn't begin again without a network.
#pragma once
#include "foundation/fibers/routine.h"

#include <string>
#include <vector>

struct AssetBundleInfo;
struct IAssetBundleDownloader;
struct IDeviceTier;
struct ILocalBundles;
struct IPresentPlace;
struct IUrlGetter;

class ManifestArrival {
public:
    ManifestArrival(IAssetBundleDownloader& downloader, const IUrlGetter& cloudUrlGetter,
                    const ILocalBundles& localBundles, const IPresentPlace& presentPlace,
                    const IDeviceTier& deviceTier)
        : downloader_(downloader),
          cloudUrlGetter_(cloudUrlGetter),
          localBundles_(localBundles),
          presentPlace_(presentPlace),
          deviceTier_(deviceTier) {}

    // The manifest itself is here. One that is of no use lacks nothing: who takes it finds out.
    bool IsComplete(const AssetBundleInfo& manifest) const { return FindMissing(manifest).empty(); }
    Routine FetchMissing(AssetBundleInfo manifest);

private:
    std::vector<std::string> FindMissing(const AssetBundleInfo& manifest) const;  // addresses

    IAssetBundleDownloader& downloader_;
    const IUrlGetter& cloudUrlGetter_;
    const ILocalBundles& localBundles_;
    const IPresentPlace& presentPlace_;
    const IDeviceTier& deviceTier_;
};
