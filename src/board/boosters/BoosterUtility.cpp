/*
 * Takes a booster from the player's choice to its effect on the board. Use turns off the board's
 * input, waits in AwaitTarget for a tap if the booster needs a cell, checks that the booster can
 * still run, and only then informs the handler and triggers it through the booster system. Both
 * routines share one result object, through which the tapped cell comes back. The queries get
 * their answers from the registry, the booster system or the board.
 */
#include "BoosterUtility.h"

#include "BoosterRegistry.h"
#include "IBoosterSystem.h"
#include "board/goals/IGoalsTracker.h"
#include "board/level/LevelBasicData.h"
#include "board/matching/BoardInput.h"
#include "board/matching/MovesTracker.h"
#include "board/model/Cells.h"
#include "board/play/IVisualGameboardFacade.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IBoardStability.h"
#include "board/systems/IGameBoard.h"
#include "board/systems/IStatsTrackingSystem.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"

// The board must already have an IBoosterSystem, since the pointer is dereferenced here. Its
// availability event is passed on to this object's own listeners. The connection is the last
// member, so it is made after the others are ready and is dropped before them.
BoosterUtility::BoosterUtility(IGameBoard& gameboard, IGameBoardInputMapping& inputMapping)
    : gameboard_(gameboard),
      inputMapping_(inputMapping),
      boosterSystem_(*gameboard.GetSystem<IBoosterSystem>()),
      availabilityChanged_(boosterSystem_.BoosterAvailabilityChanged.Connect(
          [this] { BoosterAvailabilityChanged.Raise(); })) {}

// ---------------------------------------------------------------- queries
const IBoardBooster* BoosterUtility::TryGetBooster(std::string_view boosterId) const {
    return BoosterRegistry::TryGetBooster(boosterId);
}

std::vector<Coord> BoosterUtility::GetBoosterTargetCoords() const {
    std::vector<Coord> coords;
    for (const Cell& cell : gameboard_.Cells().Iterate(CellsFilter::AllCells))
        coords.push_back(cell.coord);
    return coords;
}

const std::vector<std::string>& BoosterUtility::AllBoosterTypes() const {
    return BoosterRegistry::BoosterIds();
}

const std::vector<std::string>& BoosterUtility::AllBoosterNames() const {
    return BoosterRegistry::BoosterNames();
}

bool BoosterUtility::IsBoardReadyForBoosters() const {
    return gameboard_.Stability()->IsBoardStable();
}

bool BoosterUtility::IsBoosterAllowed(std::string_view boosterId) const {
    return boosterSystem_.IsBoosterAllowed(boosterId);
}

bool BoosterUtility::IsBoosterFree(std::string_view boosterId) const {
    return boosterSystem_.IsBoosterFree(boosterId);
}

void BoosterUtility::TriggerBoosterFlowStarted() { boosterSystem_.BoosterFlowStarted.Raise(); }

// In a Bonus level this returns false without asking the goals tracker.
bool BoosterUtility::IsNotCollectingGoalsAnymore(const IGameBoard& board) {
    return board.LevelType() != LevelType::Bonus &&
           board.GetSystem<IGoalsTracker>()->CompletedAllGoals();
}

// ---------------------------------------------------------------- use
Routine BoosterUtility::TryPlaceAndRunBooster(std::string boosterId,
                                              IBoosterResultHandler& handler) {
    return Use(std::move(boosterId), &handler);
}

// Running out of moves counts as well: with 1 move left a booster can still be used, with 0 it
// can't, not even one that would add a move.
bool BoosterUtility::IsLevelOver() const {
    return IsNotCollectingGoalsAnymore(gameboard_) || gameboard_.MovesTracker().CurrentMoves() < 1;
}

Routine BoosterUtility::Use(std::string boosterId, IBoosterResultHandler* handler) {
    BoardInput& input = gameboard_.Input();
    input.DisableInput();
    // Turns input on again however the routine ends, also when it is stopped. The weak pointer
    // expires together with this object, and from then on input is no longer touched, because the
    // board may be gone too.
    co_yield OnExit([&input, utility = std::weak_ptr(awaitsTarget_)] {
        if (!utility.expired()) input.EnableInput();
    });
    const IBoardBooster* const booster = TryGetBooster(boosterId);
    if (!booster) co_return;
    boosterSystem_.OnBoosterPlacementFlowStarted.Raise(booster);
    constexpr float fingerLifts = 0.1f;  // seconds in which a second tap on the button is ignored
    if (booster->RequiresPosition()) co_yield FiberHelper::Wait(fingerLifts);
    EnumeratorResult<Coord> target;
    // Boosters without a target keep this value. It is also what remains after a press outside the
    // board, so the cancellation then relies on CanRunAt refusing it.
    target.value = noBoosterTarget;
    if (!IsLevelOver() && booster->RequiresPosition()) co_yield AwaitTarget(target);
    // Pieces that fell in the meantime may have won the level.
    if (IsLevelOver() || !booster->CanRunAt(gameboard_, target)) {
        handler->BoosterCancelled();
        co_return;
    }
    // The handler comes before the trigger because TriggerBooster ends a free use: until then,
    // IsBoosterFree still gives the answer that applies to this use.
    handler->BoosterTriggered();
    boosterSystem_.TriggerBooster(boosterId, target);
    OnBoosterUsed.Raise(boosterId, target);
    gameboard_.GetSystem<IStatsTrackingSystem>()->AddToStat(StatsCategory::InGameBoosterUsed,
                                                            boosterId, 1);
    // Input stays off during this wait too, as the exit action hasn't run yet.
    co_yield FiberHelper::Wait(BoardTime::DeltaTime());
    BoosterAvailabilityChanged.Raise();
}

// A press outside the board cancels the booster, and target stays noBoosterTarget. If a tutorial
// restricts the cells that may be touched, all other presses are ignored.
Routine BoosterUtility::AwaitTarget(EnumeratorResult<Coord> target) {
    BoardInput& input = gameboard_.Input();
    bool isDone = false;
    // Both connections are locals of this routine, declared after the variables that their lambdas
    // refer to. They are therefore dropped first when the routine ends or is stopped, and no tap
    // can reach a variable that is gone.
    const Connection tapped = inputMapping_.Tapped.Connect([&](Coord at) {
        const auto& allowed = input.InputWhiteList();
        if (!allowed.empty() && !Contains(allowed, at)) return;
        target.value = at;
        isDone = true;
    });
    const Connection left = inputMapping_.PressedOutside.Connect([&] {
        if (!input.InputWhiteList().empty()) return;
        isDone = true;
        input.EnableInput();  // now, because the pause button only works while input is enabled
    });
    *awaitsTarget_ = true;
    // Clears the flag also when the routine is stopped while waiting. If the utility has been
    // destroyed by then, lock() returns null and nothing is written.
    co_yield OnExit([awaits = std::weak_ptr(awaitsTarget_)] {
        if (const auto held = awaits.lock()) *held = false;
    });
    while (!isDone) co_yield NextStep;
}
