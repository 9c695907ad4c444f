// The part that all kinds of attempts share: they look at the board once a frame.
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
    // Running, until it is over: by the goals, the time and the moves, in this order.
    virtual BoardState Judge();
    virtual bool HasTimeLeft() const { return true; }
    virtual void PassTime(float) {}  // the seconds of a frame, from the second one on

    ILevelAttemptData* FindData(const std::type_info&) const override { return nullptr; }

    bool IsBoardStable() const;
    bool HasMovesLeft() const;
    bool HasReachedGoals() const;  // tells it each time

    BoardState state_ = BoardState::Running;

private:
    static Routine Run(BaseLevelAttempt* self, EnumeratorResult<BoardState> result);

    IGoalsTracker& goalsTracker_;
    const MovesTracker& movesTracker_;
    const IBoardStability& boardStability_;
    bool isBlockingInput_ = false;
    Connection blocking_;
};
