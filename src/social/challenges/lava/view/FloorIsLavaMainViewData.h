// The data that the main view shows: the sprint as it is now, and as it was before the last level.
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
    std::vector<FloorIsLavaAvatar> DroppedAvatars;  // the ones who will fall
    int CurrentProgress = 0;                        // the tile that the players stand on
    bool HasLost = false;
};

struct FloorIsLavaFieldServices {
    const IBattleRoyaleProgression& progression;
    const IBattleRoyaleFeatureDataRetriever& featureData;
    const IFloorIsLavaAvatarGenerator& avatars;
    IFloorIsLavaDropRateCalculator& dropRates;
};

// The sprint as it is now. After a loss, the others have moved on without the player.
FloorIsLavaMainViewData GetViewData(const FloorIsLavaFieldServices& services, int capacity);

// The sprint as it was before the last level. If enough players are left to fill the tile, all
// visible rivals stay, and others with random faces fall.
FloorIsLavaMainViewData GetSnapshotData(const FloorIsLavaMainViewData& now,
                                        const FloorIsLavaViewAnimationStateDTO& before,
                                        const IFloorIsLavaAvatarGenerator& avatars, int capacity);
