// What the field looks like: now, and before the last level.
#pragma once
#include "FloorIsLavaCounter.h"
#include "economy/grants/GameItemId.h"
#include "social/challenges/lava/FloorIsLavaAvatars.h"

struct FloorIsLavaViewAnimationStateDTO;
struct IBattleRoyaleFeatureDataRetriever;
struct IFloorIsLavaDropRateCalculator;

struct FloorIsLavaMainViewData {
    FloorIsLavaCounterData Levels, Players;
    GameItemAmount Reward;
    std::vector<FloorIsLavaAvatar> Avatars;         // the player first
    std::vector<FloorIsLavaAvatar> DroppedAvatars;  // will fall
    int CurrentProgress = 0;                        // the tile on which they stand
    bool HasLost = false;
};

struct FloorIsLavaFieldServices {
    const IBattleRoyaleProgression& progression;
    const IBattleRoyaleFeatureDataRetriever& featureData;
    const IFloorIsLavaAvatarGenerator& avatars;
    IFloorIsLavaDropRateCalculator& dropRates;
};

// After a lost level the field goes on without the player.
FloorIsLavaMainViewData GetViewData(const FloorIsLavaFieldServices& services, int capacity);

// Where more are left than a tile holds, those who are seen stay, and others fall.
FloorIsLavaMainViewData GetSnapshotData(const FloorIsLavaMainViewData& now,
                                        const FloorIsLavaViewAnimationStateDTO& before,
                                        const IFloorIsLavaAvatarGenerator& avatars, int capacity);
