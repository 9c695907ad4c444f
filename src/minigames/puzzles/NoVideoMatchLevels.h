// Stands in until there are levels with a video: none ever waits.
#pragma once
#include "IVideoMatchLevels.h"

struct NoVideoMatchLevels : IVideoMatchLevels, IVideoMatchLevelsAssets {
    bool HasAvailableLevel() const override { return false; }
    std::string PlayFlowIdentifier() const override { return ""; }
    void GlobalEnable(bool) override {}
    bool HasAvailableAssets() const override { return false; }
    std::shared_ptr<const ILevelAsset> GetLevelAsset() const override { return nullptr; }
};
