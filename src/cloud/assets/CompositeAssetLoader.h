// Several loaders as one: it tells when all of them have what they need.
#pragma once
#include <functional>
#include <vector>

enum class AssetsLoadState { FailedLoading, LoadedAllAssets };

struct IAssetsLoader {
    virtual ~IAssetsLoader() = default;
    virtual bool AreAssetsReady() const = 0;
    virtual void LoadAssets(std::function<void(AssetsLoadState)> loadingStatus) = 0;
};

class CompositeAssetLoader final : public IAssetsLoader {
public:
    explicit CompositeAssetLoader(std::vector<IAssetsLoader*> assetsLoaders)
        : assetsLoaders_(std::move(assetsLoaders)) {}
    bool AreAssetsReady() const override;
    // Each that fails is told at once, while the others go on. Without any, nothing is told.
    void LoadAssets(std::function<void(AssetsLoadState)> loadingStatus) override;

private:
    const std::vector<IAssetsLoader*> assetsLoaders_;
};
