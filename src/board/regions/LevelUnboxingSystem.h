// Only lets the player touch certain cells in the first moves, if the level has a scripted opening.
#pragma once
#include "board/level/UnboxingFeatureData.h"
#include "board/systems/ISystem.h"
#include "foundation/events/event.h"

class IGameBoard;

class LevelUnboxingSystem final : public ISystem, public ILevelDataLoadingSystem {
public:
    explicit LevelUnboxingSystem(IGameBoard& gameBoard);

    void LoadLevelData(const LevelData& levelData) override;
    bool IsUnboxingComplete() const { return movesLeft_ < 1; }

private:
    void HandleNewUnboxingMove(int index);
    void InputOnMadeMove();

    IGameBoard& gameBoard_;
    const UnboxingFeatureData* data_ = nullptr;  // null if the level has none
    int movesLeft_ = -1;                         // negative without a scripted opening
    int currentIndex_ = 0;
    Connection madeMove_;
};
