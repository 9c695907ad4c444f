// Makes the kind of attempt that a level needs.
#pragma once
#include "ILevelAttempt.h"
#include "board/systems/fwd.h"

class LevelAttemptFactory {
public:
    explicit LevelAttemptFactory(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    // Call this before the level is loaded. The attempt must be destroyed before its board.
    std::unique_ptr<ILevelAttempt> Create(const LevelData& levelData) const;

private:
    IGameBoard& gameBoard_;
};
