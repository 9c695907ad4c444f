// The base class of all kinds of attempts. They check the board once per frame.
#pragma once
#include "ILevelAttempt.h"
#include "board/matching/IBoardInput.h"
#include "board/systems/fwd.h"

struct IGoalsTracker;

class BaseLevelAttempt : public ILevelAttempt, public IInputBlockingSystem {
public:
    explicit BaseLevelAttempt(IGameBoard& gameBoard);

    bool SupportsContinue() const override { return false; }
    bool RequiresPreGameSpawnMask() const override { return false; }
    BoardState State() const override { return state_; }
    Routine RunAttempt(EnumeratorResult<BoardState> result) override;

    bool IsBlockingInput() const override { return isBlockingInput_; }
    bool IsPartOfBoard() const override { return true; }

protected:
    // Returns Running until the attempt is over. By default, the goals are checked first, then the
    // time, then the moves.
    virtual BoardState UpdateState();
    virtual bool HasTimeLeft() const { return true; }
    // Called from the second frame on, with the frame time in seconds.
    virtual void AdvanceTime(float) {}

    ILevelAttemptData* FindData(const std::type_info&) const override { return nullptr; }

    bool IsBoardStable() const;
    bool HasMovesLeft() const;
    bool HasReachedGoals() const;  // raises AllGoalsWasCompleted each time it's true

    BoardState state_ = BoardState::Running;

private:
    static Routine Run(BaseLevelAttempt* self, EnumeratorResult<BoardState> result);

    IGoalsTracker& goalsTracker_;
    const MovesTracker& movesTracker_;
    const IBoardStability& boardStability_;
    bool isBlockingInput_ = false;
    Connection blocking_;
};
