// Loads what an episode can't begin without, such as its people. Runs with each switch, after the
// episode's content is there and before its home scene begins.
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
    virtual Routine LoadAll(const Episode& episode) = 0;  // one after the other, in that order
};
