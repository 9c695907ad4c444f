/*
 * Ties the scrolling to the course of an attempt: the board stands still until RunAttempt and
 * stops again once the goals are reached. UpdateState judges only a stable board and turns blocked
 * scrolling into a failure.
 */
#include "ScrollingLevelAttempt.h"

#include "ScrollingBoardSystem.h"

float ScrollingLevelAttemptData::NormalizedDistanceToFailZone() const {
    return scrollingBoardSystem_.GetNormalizedDistanceFromFailZone();
}

float ScrollingLevelAttemptData::ScrollSpeed() const {
    return scrollingBoardSystem_.ScrollingSpeed();
}

ScrollingLevelAttempt::ScrollingLevelAttempt(IGameBoard& gameBoard,
                                             ScrollingBoardSystem& scrollingBoardSystem)
    : BaseLevelAttempt(gameBoard),
      scrollingBoardSystem_(scrollingBoardSystem),
      scrollingLevelAttemptData_(scrollingBoardSystem) {
    scrollingBoardSystem.SetScrollingEnabled(false);
}

Routine ScrollingLevelAttempt::RunAttempt(EnumeratorResult<BoardState> result) {
    scrollingBoardSystem_.SetScrollingEnabled(true);
    return BaseLevelAttempt::RunAttempt(std::move(result));
}

// If the moves are used up and the edge has been reached as well, the result is OutOfMoves.
BoardState ScrollingLevelAttempt::UpdateState() {
    // Until the board settles, the previous state stands, so falling pieces can still complete the
    // goals.
    if (!IsBoardStable()) return state_;
    // Goals are checked first, so a last move that reaches them wins even if no moves are left or
    // scrolling is blocked.
    if (HasReachedGoals()) {
        scrollingBoardSystem_.SetScrollingEnabled(false);
        return state_ = BoardState::CompletedGoals;
    }
    if (!HasMovesLeft()) return state_ = BoardState::OutOfMoves;
    return scrollingBoardSystem_.ScrollingBlocked() ? state_ = BoardState::Failed : state_;
}

ILevelAttemptData* ScrollingLevelAttempt::FindData(const std::type_info& type) const {
    return type == typeid(ScrollingLevelAttemptData) ? &scrollingLevelAttemptData_ : nullptr;
}
