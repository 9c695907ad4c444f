// Content that isn't packed into archives yet: sounds, and the scenes of episodes. To those who ask
// it looks the same. "Shared" is all that the build has made, found by its path below content/; the
// scenes of an episode are "Cutscenes_Wrenna", and found by their ids.
#pragma once
#include "IDownloadRequestFactory.h"

class AutomaticAssetBundlesSystem;

class BuiltContent final : public IExistenceQuerier, public IDownloadRequestFactory {
public:
    explicit BuiltContent(AutomaticAssetBundlesSystem& packed) : packed_(packed) {}

    bool DoesAssetBundleExist(const AssetIdentifier& assetId) const override;
    bool IsAssetBundleCached(const AssetIdentifier& assetId) const override;
    std::uint64_t Changes() const override;
    std::shared_ptr<IDownloadRequest> CreateRequest(const AssetIdentifier& assetId) override;

private:
    AutomaticAssetBundlesSystem& packed_;
};
