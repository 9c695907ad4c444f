/*
 * Steps through a list of input masks, one for each move of the scripted opening. LoadLevelData
 * sets the first, and each MadeMove event brings the next.
 */
#include "LevelUnboxingSystem.h"

#include "board/level/LevelData.h"
#include "board/matching/BoardInput.h"
#include "board/systems/IGameBoard.h"

LevelUnboxingSystem::LevelUnboxingSystem(IGameBoard& gameBoard)
    : gameBoard_(gameBoard),
      madeMove_(
          gameBoard.Input().MadeMove.Connect([this](const SwapInputInfo&) { InputOnMadeMove(); })) {
}

void LevelUnboxingSystem::LoadLevelData(const LevelData& levelData) {
    data_ = levelData.GetData<UnboxingFeatureData>();
    if (!data_ || data_->unboxingMoves.empty()) return;
    movesLeft_ = int(data_->unboxingMoves.size());
    HandleNewUnboxingMove(0);
}

void LevelUnboxingSystem::HandleNewUnboxingMove(int index) {
    BoardInput& input = gameBoard_.Input();
    // Emptied first, so that a move without a mask doesn't keep the one before.
    input.SetInputWhiteList({}, MaskSource::Board);
    if (const auto& mask = data_->unboxingMoves[std::size_t(index)].inputMask; !mask.empty())
        input.SetInputWhiteList(mask, MaskSource::Board);
}

// With three scripted moves, the first two bring masks 1 and 2, and the third lifts the limit.
void LevelUnboxingSystem::InputOnMadeMove() {
    if (IsUnboxingComplete()) return;
    if (--movesLeft_ > 0)
        HandleNewUnboxingMove(++currentIndex_);
    else
        gameBoard_.Input().SetInputWhiteList({}, MaskSource::Board);
}
