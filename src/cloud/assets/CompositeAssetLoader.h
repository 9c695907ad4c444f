// Combines several loaders into one, which reports when all of them have succeeded.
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
    // Each failure is reported at once, while the others continue. Without loaders, loadingStatus
    // is never called.
    void LoadAssets(std::function<void(AssetsLoadState)> loadingStatus) override;

private:
    const std::vector<IAssetsLoader*> assetsLoaders_;
};
