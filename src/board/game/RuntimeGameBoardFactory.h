// Builds the board of a level.
#pragma once
#include "GameBoard.h"
#include "board/systems/BoardParts.h"

struct BoardAssets;
struct LevelBasicData;

// Registers all classes that definitions, settings and levels may name. Written by the build, see
// room.cmake.
void RegisterBoard();

struct RuntimeGameBoardFactory {
    // Makes a board with all its systems that is neither loaded nor started.
    static std::unique_ptr<GameBoard> CreateEngine(
        const BoardAssets& assets, int seed, const LevelBasicData& levelData,
        IDynamicDifficultyAdjustmentFacade* ddaFacade = nullptr, const BoardParams& params = {});

    // Makes a board that is ready to tick. Throws if the level can't be played.
    static std::unique_ptr<GameBoard> StartLevel(const BoardAssets& assets,
                                                 std::shared_ptr<const LevelData> level,
                                                 const BoardParams& params = {});
};

// Runs one tick outside the frame loop. The clock behaves as in a fixed step.
void TickOnce(GameBoard& board);

// Ticks until the board is stable, but at least once. Returns false if that takes too long.
bool Settle(GameBoard& board, int mostTicks = 100'000);
