#include "TutorialStage.h"

#include "board/goals/IGoalsTracker.h"
#include "board/matching/BoardInput.h"
#include "board/matching/MovesTracker.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <utility>

TutorialStage::TutorialStage(IGameBoard& board, ITutorialVisuals& visuals)
    : board(board),
      visuals(visuals),
      goals_(*board.GetSystem<IGoalsTracker>()),
      blocksInput_(board.Input().RegisterInputBlockingSystem(*this)) {}

TutorialStage::~TutorialStage() = default;

void TutorialStage::RestrictInput(std::vector<Coord> cells) {
    if (board.Input().InputWhiteList() != cells) board.Input().SetInputWhiteList(std::move(cells));
}

On TutorialStage::RestoreInputOnExit() {
    return OnExit([this] {
        OpenInput();
        RestrictInput({});
    });
}

bool TutorialStage::IsLevelOver() const {
    if (!board.Stability()->IsBoardStable()) return false;
    if (board.MovesTracker().CurrentMoves() < 1) return true;
    // CompletedAllGoals is also true on bonus levels, because they have no goals.
    return !goals_.CollectGoals().empty() && goals_.CompletedAllGoals();
}

static Routine PollForPlayer(TutorialAction* awaited, TutorialAction deed,
                             std::function<bool()> done) {
    co_yield OnExit([awaited] { *awaited = TutorialAction::None; });
    *awaited = deed;
    while (!done()) co_yield NextStep;
}

Routine TutorialStage::WaitForPlayer(TutorialAction deed, std::function<bool()> done) {
    return PollForPlayer(&expectedAction_, deed, [this, deed, done = std::move(done)] {
        return done() || (deed != TutorialAction::Touch && IsLevelOver());
    });
}

bool TutorialStage::IsBlockedExternally() {
    const bool wasClosed = std::exchange(isClosed_, false);
    const bool isCovered = board.Input().IsBlockedExternally();
    isClosed_ = wasClosed;
    return isCovered;
}

Routine TutorialStage::WaitForTouch() {
    constexpr float beforeTouchesCount = 0.1f;
    co_yield FiberHelper::Wait(beforeTouchesCount);
    co_yield WaitForPlayer(
        TutorialAction::Touch, [this, seen = frameClock.pointerPresses]() mutable {
            return std::exchange(seen, frameClock.pointerPresses) != frameClock.pointerPresses &&
                   !IsBlockedExternally();
        });
}
