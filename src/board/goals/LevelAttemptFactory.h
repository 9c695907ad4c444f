// Picks the kind of attempt that a level asks for.
#pragma once
#include "ILevelAttempt.h"
#include "board/systems/fwd.h"

class LevelAttemptFactory {
public:
    explicit LevelAttemptFactory(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    // Before the level is loaded. The attempt goes before its board.
    std::unique_ptr<ILevelAttempt> Create(const LevelData& levelData) const;

private:
    IGameBoard& gameBoard_;
};
