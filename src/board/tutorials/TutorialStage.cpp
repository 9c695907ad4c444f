#include "TutorialStage.h"

#include "board/matching/BoardInput.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

TutorialStage::TutorialStage(IGameBoard& board, ITutorialVisuals& visuals)
    : board(board),
      visuals(visuals),
      blocksInput_(board.Input().RegisterInputBlockingSystem(*this)) {}

TutorialStage::~TutorialStage() = default;

void TutorialStage::Restrict(std::vector<Coord> cells) {
    if (board.Input().InputWhiteList() != cells) board.Input().SetInputWhiteList(std::move(cells));
}

On TutorialStage::FreeInputAtExit() {
    return OnExit([this] {
        OpenInput();
        Restrict({});
    });
}

static Routine PollForPlayer(TutorialDeed* awaited, TutorialDeed deed, std::function<bool()> done) {
    co_yield OnExit([awaited] { *awaited = TutorialDeed::None; });
    *awaited = deed;
    while (!done()) co_yield NextStep;
}

Routine TutorialStage::WaitForPlayer(TutorialDeed deed, std::function<bool()> done) {
    return PollForPlayer(&awaited_, deed, std::move(done));
}

bool TutorialStage::IsCoveredByOthers() {
    const bool wasClosed = std::exchange(isClosed_, false);
    const bool isCovered = board.Input().IsClosedFromOutside();
    isClosed_ = wasClosed;
    return isCovered;
}

Routine TutorialStage::WaitForTouch() {
    constexpr float beforeTouchesCount = 0.1f;
    co_yield FiberHelper::Wait(beforeTouchesCount);
    co_yield WaitForPlayer(TutorialDeed::Touch, [this, seen = frameClock.pointerPresses]() mutable {
        return std::exchange(seen, frameClock.pointerPresses) != frameClock.pointerPresses &&
               !IsCoveredByOthers();
    });
}
