// Counts the moves that are left. It's the first system of every board, so it's notified of a move
// before all others.
#pragma once
#include "board/systems/ISystem.h"
#include "foundation/events/event.h"

class IGameBoard;
struct MovesAdjustmentResult;

// The count has no limits: a forced move can take it below 0, and a booster above the maximum.
class MovesTracker final : public ISystem, public ILevelDataLoadingSystem {
public:
    explicit MovesTracker(IGameBoard& gameBoard);

    // Only affects this attempt. Call it before the level is loaded.
    void AddMovesAdjustmentResult(const MovesAdjustmentResult& movesAdjustmentResult);

    void LoadLevelData(const LevelData& levelData) override;
    void SetupLevelMoves(int maxMoves);
    void AddMoves(int addedMoves);  // below 0: takes them away

    // Adds moves from outside the board. Recordings include this.
    void GrantMoves(int addedMoves);

    int CurrentMoves() const { return currentMoves_; }
    int MaxMoves() const { return maxMoves_; }  // at the start of the attempt

    Event<int> MovesAmountChanged;
    Event<int> MovesGranted;  // how many; already added to CurrentMoves

private:
    int currentMoves_ = 0, maxMoves_ = 0, adjustment_ = 0;
    Connection madeMove_;
};
