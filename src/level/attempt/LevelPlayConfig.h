// How a level's board is revealed.
#pragma once
#include "board/view/board/IVisualReveal.h"

class LevelPlayingContext;
struct ILumoraLevel;

struct LevelPlayConfig {
    bool shouldDoBoardReveal = true;
    BoardRevealParams boardRevealParams;
};

struct ILevelPlayConfigFactory {
    virtual ~ILevelPlayConfigFactory() = default;
    virtual LevelPlayConfig Create(const ILumoraLevel& lumoraLevel,
                                   const LevelPlayingContext& context) const = 0;
};
