#pragma once
#include "LevelPlayConfig.h"

// The further the player has come, the quicker boards appear.
class LevelPlayConfigFactory : public ILevelPlayConfigFactory {
public:
    LevelPlayConfig Create(const ILumoraLevel& lumoraLevel,
                           const LevelPlayingContext& context) const override;
};
