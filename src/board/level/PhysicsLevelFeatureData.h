// The water of a level, or whatever else flows there.
#pragma once
#include "LevelFeatureData.h"

#include <vector>

// Level files store the number, so add new themes at the end. Each theme needs an icon with its
// name, such as content/GameBoard/Goals/water-Slime.json; without one, its goal isn't shown.
NAMED_ENUM(PhysicsTheme, ColouredBalls, Water, Foam, Slime)

struct PhysicsLevelFeatureData final : LevelFeatureData {
    PhysicsTheme theme = PhysicsTheme::ColouredBalls;
    int waterPerSpawnPoint = 200;
    std::vector<int> waterRegionProgressGoals;
    bool destroyWaterInCompletedRegion = true;
    bool destroyWaterOnGoalCompletion = true;

    void Members(MemberList& m) override {
        m("render", theme);
        m("wpsp", waterPerSpawnPoint, Between(0, 100'000));
        m("regions", waterRegionProgressGoals);
        m("deswt", destroyWaterInCompletedRegion);
        m("desgl", destroyWaterOnGoalCompletion);
    }
};
