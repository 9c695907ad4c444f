// The moves that are left. It is the first system of every board, so it hears of a move before
// anybody else does.
#pragma once
#include "board/model/ISystem.h"
#include "foundation/events/event.h"

class MovesTracker final : public ISystem, public ILevelDataLoadingSystem {
public:
    void LoadLevelData(const LevelData& levelData) override;

    int CurrentMoves() const { return currentMoves_; }
    int MaxMoves() const { return maxMoves_; }

    Event<int> MovesAmountChanged;

private:
    int currentMoves_ = 0, maxMoves_ = 0;
};
