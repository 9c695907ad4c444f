// Shuffles the board when no move is possible. Tries the ShuffleStrategies one after another, and
// gives up if none leads to a move. Starts over after the next move.
#pragma once
#include "GlidingPieces.h"
#include "IShuffleSystem.h"
#include "ShuffleStrategies.h"
#include "board/matching/IBoardInput.h"
#include "board/systems/ISystem.h"

class HintSystem;

class ShuffleSystem final : public ISystem,
                            public ITickableSystem,
                            public IShuffleSystem,
                            public IInputBlockingSystem {
public:
    // Throws if a fallback piece isn't defined.
    ShuffleSystem(IGameBoard& gameBoard, HintSystem& hintSystem);

    void Tick() override;
    void DoShuffle() override;

    bool IsBlockingInput() const override { return shuffleRequested_ || movingPieces_.Any(); }
    bool IsPartOfBoard() const override { return true; }

private:
    void OnFailedToCreateHint();
    void RestartShuffle();
    bool ShuffleIfStable();  // true if one of the strategies has worked

    IGameBoard& gameBoard_;
    const ShuffleSettings& settings_;
    GlidingPieces movingPieces_;
    ShuffleStrategies strategies_;
    std::size_t nextStrategy_ = 0;  // those before it have already been tried
    bool hasGivenUp_ = false;
    bool shuffleRequested_ = false;
    Connection blocking_, madeMove_, failedToCreateHint_;
};
