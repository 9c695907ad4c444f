/*
 * Drives one attempt at a level as a coroutine. Each step asks UpdateState for the verdict, hands
 * it to the caller through the result, and goes on only while the verdict is Running. Goals, moves
 * and stability are read from the board's systems, while the time rules are left to subclasses.
 */
#include "BaseLevelAttempt.h"

#include "IGoalsTracker.h"
#include "board/matching/BoardInput.h"
#include "board/matching/MovesTracker.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameBoard.h"
#include "foundation/time/clock.h"

BaseLevelAttempt::BaseLevelAttempt(IGameBoard& gameBoard)
    : goalsTracker_(*gameBoard.GetSystem<IGoalsTracker>()),
      movesTracker_(gameBoard.MovesTracker()),
      boardStability_(*gameBoard.Stability()),
      blocking_(gameBoard.Input().RegisterInputBlockingSystem(*this)) {}

bool BaseLevelAttempt::IsBoardStable() const { return boardStability_.IsBoardStable(); }
bool BaseLevelAttempt::HasMovesLeft() const { return movesTracker_.CurrentMoves() >= 1; }

bool BaseLevelAttempt::HasReachedGoals() const { return goalsTracker_.CompletedAllGoals(); }

// Blocks the player's input as soon as the goals are reached, but doesn't end the attempt before
// the board is stable.
BoardState BaseLevelAttempt::UpdateState() {
    isBlockingInput_ = HasReachedGoals();
    if (!IsBoardStable()) return state_;
    if (isBlockingInput_) return state_ = BoardState::CompletedGoals;
    if (!HasTimeLeft()) return state_ = BoardState::Failed;
    return HasMovesLeft() ? state_ : state_ = BoardState::OutOfMoves;
}

Routine BaseLevelAttempt::RunAttempt(EnumeratorResult<BoardState> result) {
    return Run(this, std::move(result));
}

Routine BaseLevelAttempt::Run(BaseLevelAttempt* self, EnumeratorResult<BoardState> result) {
    // After a continue, state_ still holds the old verdict. UpdateState returns state_ while the
    // board is unstable, so without this reset the new run could end at once.
    self->state_ = BoardState::Running;
    for (;;) {
        result.value = self->UpdateState();
        if (result.value != BoardState::Running) co_return;
        co_yield NextStep;
        // Comes after the yield, so the first check sees the full time.
        self->AdvanceTime(frameClock.step);
    }
}
