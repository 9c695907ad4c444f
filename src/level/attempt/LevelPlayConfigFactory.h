#pragma once
#include "LevelPlayConfig.h"

// In later levels, boards appear faster.
class LevelPlayConfigFactory : public ILevelPlayConfigFactory {
public:
    LevelPlayConfig Create(const ILumoraLevel& lumoraLevel,
                           const LevelPlayingContext& context) const override;
};
