/*
 * Holds the moves that are left and takes one off for each move that the input reports. An
 * adjustment is only stored at first; SetupLevelMoves adds it when the level data is loaded.
 */
#include "MovesTracker.h"

#include "BoardInput.h"
#include "MovesAdjustmentResult.h"
#include "board/level/LevelBasicData.h"
#include "board/level/LevelData.h"
#include "board/systems/IGameBoard.h"

MovesTracker::MovesTracker(IGameBoard& gameBoard)
    : madeMove_(
          gameBoard.Input().MadeMove.Connect([this](const SwapInputInfo&) { AddMoves(-1); })) {}

void MovesTracker::AddMovesAdjustmentResult(const MovesAdjustmentResult& movesAdjustmentResult) {
    // A later result replaces this one; they don't add up.
    adjustment_ = movesAdjustmentResult.totalMovesAdjustment;
}

void MovesTracker::LoadLevelData(const LevelData& levelData) {
    if (const auto* const basic = levelData.GetData<LevelBasicData>())
        SetupLevelMoves(basic->moves);
}

void MovesTracker::SetupLevelMoves(int maxMoves) {
    // 20 moves with an adjustment of -3 give a maximum of 17.
    maxMoves_ = maxMoves + adjustment_;
    currentMoves_ = maxMoves_;
    MovesAmountChanged.Raise(currentMoves_);
}

void MovesTracker::GrantMoves(int addedMoves) {
    AddMoves(addedMoves);
    MovesGranted.Raise(addedMoves);
}

void MovesTracker::AddMoves(int addedMoves) {
    currentMoves_ += addedMoves;
    MovesAmountChanged.Raise(currentMoves_);
}
