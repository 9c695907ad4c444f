/*
 * Gives all seekers of a board one runner and one set of settings. RunWithExtraSeeker flies the
 * given seeker and, if double seekers are on, a newly created one beside it, with the same attack
 * and locks. Retractable blockers on the board switch the lift-off times from distance to turns.
 */
#include "SeekerSystem.h"

#include "SeekerLiftOffTimes.h"
#include "SeekerSettings.h"
#include "board/blockers/IRetractableBlockerGroups.h"
#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/fiber_helper.h"

SeekerSystem::SeekerSystem(IGameBoard& gameBoard,
                           SeekersTargetEvaluationSystem& seekersTargetEvaluation)
    : gameBoard_(gameBoard),
      seekerSettings_(gameBoard.Setup().GetRequired<::SeekerSettings>()),
      runner_(gameBoard, seekerSettings_, seekersTargetEvaluation),
      retractableBlockers_(gameBoard.GetSystem<IRetractableBlockerGroups>()) {}

// Counts at each call, so the answer can change while the level is played.
bool SeekerSystem::ShouldSlowDownDetonatedByMagicHits() const {
    return retractableBlockers_ && retractableBlockers_->Count() > 0;
}

std::shared_ptr<const ILiftOffTimeGetter> SeekerSystem::CreateLiftOffTimeGetter(
    std::shared_ptr<const SeekerPropellerMovementState> state, const Piece& piece) const {
    if (ShouldSlowDownDetonatedByMagicHits())
        return MakeRecycled<DetonatedByMagicLiftOffTimeGetter>(seekerSettings_, piece);
    return MakeRecycled<DistanceBasedLiftOffTimeGetter>(seekerSettings_, std::move(state), 0);
}

// ---------------------------------------------------------------- the extra seeker
// The extra seeker is a piece of the board like any other, so it must also be removed from it.
static Routine FlyExtraSeeker(const SeekerSystem* seekers, IGameBoard* board, SeekerFlight first,
                              Coord from) {
    Pieces& pieces = board->Pieces();
    Piece& extra = *pieces.CreatePieceAt(first.piece->Definition().id, from);
    // It was created in the start cell only to have a place, and must not occupy it during the
    // flight.
    extra.SetCell(nullptr);
    const auto state = extra.Busyness().Set<SeekerPropellerMovementState>(from, false);
    co_yield seekers->SeekerPropellerMovementRunner().Run(
        {&extra, state, first.onAttack, first.locks,
         MakeRecycled<DistanceBasedLiftOffTimeGetter>(seekers->SeekerSettings(), state, 0)});
    // Something else may have removed it during the flight. If not, it's collected for the goal
    // while it's still on the board, and then removed.
    if (extra.IsRemoved()) co_return;
    pieces.CollectForGoal(extra);
    pieces.Remove(extra);
}

Routine SeekerSystem::RunWithExtraSeeker(SeekerFlight flight, Coord from) {
    // Run gets a copy, because the extra seeker needs the same flight data.
    std::vector<Routine> flights{runner_.Run(flight)};
    if (doubleSeekersEnabled) flights.push_back(FlyExtraSeeker(this, &gameBoard_, flight, from));
    return FiberHelper::RunParallel(std::move(flights));
}
