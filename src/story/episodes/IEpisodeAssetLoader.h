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
    // Runs the loaders one after another, in the order in which they were added.
    virtual Routine LoadAll(const Episode& episode) = 0;
};
