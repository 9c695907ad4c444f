// Builds the board of a level.
#pragma once
#include "GameBoard.h"
#include "board/systems/BoardParts.h"

struct BoardAssets;
struct LevelBasicData;

// All classes that definitions, settings and levels may name. The build writes it, see room.cmake.
void RegisterBoard();

struct RuntimeGameBoardFactory {
    // With all systems, neither loaded nor started.
    static std::unique_ptr<GameBoard> CreateEngine(
        const BoardAssets& assets, int seed, const LevelBasicData& levelData,
        IDynamicDifficultyAdjustmentFacade* ddaFacade = nullptr, const BoardParams& params = {});

    // Ready to tick.
    static std::unique_ptr<GameBoard> StartLevel(const BoardAssets& assets,
                                                 std::shared_ptr<const LevelData> level,
                                                 const BoardParams& params = {});
};

// One tick outside the frame loop: time stands as in a fixed step.
void TickOnce(GameBoard& board);

// Ticks until the board is stable, at least once; false when that takes too long.
bool Settle(GameBoard& board, int mostTicks = 100'000);
