// The moves that are left. It is the first system of every board, so it hears of a move before
// anybody else does.
#pragma once
#include "board/systems/ISystem.h"
#include "foundation/events/event.h"

class IGameBoard;
struct MovesAdjustmentResult;

// The count has no bounds: a forced move takes it below 0, a booster above the maximum.
class MovesTracker final : public ISystem, public ILevelDataLoadingSystem {
public:
    explicit MovesTracker(IGameBoard& gameBoard);

    // For this attempt: before the level is loaded.
    void AddMovesAdjustmentResult(const MovesAdjustmentResult& movesAdjustmentResult);

    void LoadLevelData(const LevelData& levelData) override;
    void SetupLevelMoves(int maxMoves);
    void AddMoves(int addedMoves);  // below 0: takes them away

    // From outside of the board: recordings hold it.
    void GrantMoves(int addedMoves);

    int CurrentMoves() const { return currentMoves_; }
    int MaxMoves() const { return maxMoves_; }  // those that the attempt began with

    Event<int> MovesAmountChanged;
    Event<int> MovesGranted;  // how many; they count already

private:
    int currentMoves_ = 0, maxMoves_ = 0, adjustment_ = 0;
    Connection madeMove_;
};
