#include "LevelPlayConfigFactory.h"

#include "level/next/ILevelInfo.h"

static float SpeedOfReveal(int levelNumber) {
    if (levelNumber <= 32) return 1;
    if (levelNumber <= 50) return 1.5f;
    return levelNumber <= 101 ? 2.25f : 3;
}

LevelPlayConfig LevelPlayConfigFactory::Create(const ILumoraLevel& lumoraLevel,
                                               const LevelPlayingContext& context) const {
    if (FlowContextMatching::IsNightmareLevel(context)) return {false, {100, false}};
    const int number = lumoraLevel.LevelNumber();
    return {true, {SpeedOfReveal(number), number < 21}};
}
