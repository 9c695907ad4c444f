// Loads what an episode can't begin without, such as its people. Called with each switch, after the
// episode was downloaded and before its home scene begins.
#pragma once
#include "foundation/fibers/routine.h"

struct Episode;

struct IEpisodeAssetLoader {
    virtual ~IEpisodeAssetLoader() = default;
    virtual Routine LoadEpisodeAssets(const Episode& episode) = 0;
};

struct IEpisodeAssetLoaderRegistry {
    virtual ~IEpisodeAssetLoaderRegistry() = default;
    virtual void AddLoader(IEpisodeAssetLoader& assetLoader) = 0;
    virtual Routine LoadAll(const Episode& episode) = 0;  // one after another, as they were added
};
