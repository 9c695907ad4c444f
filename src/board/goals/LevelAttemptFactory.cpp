#include "LevelAttemptFactory.h"

#include "IGoalsTracker.h"
#include "board/matching/BoardInput.h"
#include "board/matching/MovesTracker.h"
#include "board/model/IBoardStability.h"
#include "board/model/IGameBoard.h"

namespace {
// Until the goals are met or the moves used up.
class NormalLevelAttempt final : public ILevelAttempt, public IInputBlockingSystem {
public:
    explicit NormalLevelAttempt(IGameBoard& gameBoard)
        : goalsTracker_(*gameBoard.GetSystem<IGoalsTracker>()),
          movesTracker_(gameBoard.MovesTracker()),
          boardStability_(*gameBoard.Stability()),
          blocking_(gameBoard.Input().RegisterInputBlockingSystem(*this)) {}

    bool SupportsContinue() const override { return true; }
    bool RequiresPreGameSpawnMask() const override { return false; }
    BoardState State() const override { return state_; }
    bool IsBlockingInput() const override { return isBlockingInput_; }
    bool IsPartOfBoard() const override { return true; }
    Routine RunAttempt(EnumeratorResult<BoardState> result) override { return Run(this, result); }

private:
    ILevelAttemptData* FindData(const std::type_info&) const override { return nullptr; }

    static Routine Run(NormalLevelAttempt* self, EnumeratorResult<BoardState> result) {
        for (self->state_ = BoardState::Running; !self->IsOver();) co_yield NextStep;
        result.value = self->state_;
    }

    bool IsOver() {
        isBlockingInput_ = goalsTracker_.CompletedAllGoals();
        if (!boardStability_.IsBoardStable()) return false;
        if (isBlockingInput_)
            state_ = BoardState::CompletedGoals;
        else if (movesTracker_.CurrentMoves() < 1)
            state_ = BoardState::OutOfMoves;
        return state_ != BoardState::Running;
    }

    IGoalsTracker& goalsTracker_;
    const MovesTracker& movesTracker_;
    const IBoardStability& boardStability_;
    BoardState state_ = BoardState::Running;
    bool isBlockingInput_ = false;
    Connection blocking_;
};
}  // namespace

std::unique_ptr<ILevelAttempt> LevelAttemptFactory::Create(const LevelData&) const {
    return std::make_unique<NormalLevelAttempt>(gameBoard_);
}
