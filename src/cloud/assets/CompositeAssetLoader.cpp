#include "CompositeAssetLoader.h"

#include <algorithm>
#include <memory>

bool CompositeAssetLoader::AreAssetsReady() const {
    return std::ranges::all_of(assetsLoaders_, &IAssetsLoader::AreAssetsReady);
}

void CompositeAssetLoader::LoadAssets(std::function<void(AssetsLoadState)> loadingStatus) {
    const auto hear = [missing = std::make_shared<std::size_t>(assetsLoaders_.size()),
                       loadingStatus = std::move(loadingStatus)](AssetsLoadState state) {
        if (state == AssetsLoadState::FailedLoading || --*missing == 0) loadingStatus(state);
    };
    for (IAssetsLoader* const loader : assetsLoaders_)
        if (loader->AreAssetsReady())
            hear(AssetsLoadState::LoadedAllAssets);
        else
            loader->LoadAssets(hear);
}
