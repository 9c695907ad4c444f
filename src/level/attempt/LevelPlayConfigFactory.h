#pragma once
#include "LevelPlayConfig.h"

// Reveals boards faster in later levels. Only matters if ILevelTransitionsConfig enables reveals.
class LevelPlayConfigFactory : public ILevelPlayConfigFactory {
public:
    LevelPlayConfig Create(const ILumoraLevel& lumoraLevel,
                           const LevelPlayingContext& context) const override;
};
