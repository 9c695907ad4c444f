// Lets the player touch only certain cells in the first moves of a level that says so.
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
    const UnboxingFeatureData* data_ = nullptr;  // of the level; it may have none
    int movesLeft_ = -1;                         // below 0 without an unboxing
    int currentIndex_ = 0;
    Connection madeMove_;
};
