/*
 * Sends two seekers and their extra companions to targets of their own. Run hits the carpet and
 * the neighbours while both pieces are still in their cells, then GatherSeekers takes them off the
 * board and adds the extra ones. Each seeker gets its own flight and movement state, but they all
 * share one set of locks. A flight ends in the free function Attack.
 */
#include "SeekerToSeeker.h"

#include "ComboLogicFactories.h"
#include "board/attacks/IAttackSystem.h"
#include "board/elements/ICarpetAttackSystem.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Pieces.h"
#include "board/seekers/Seeker.h"
#include "board/seekers/SeekerLiftOffTimes.h"
#include "board/seekers/SeekerSettings.h"
#include "board/seekers/SeekerSystem.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/fiber_helper.h"

// The hits follow in the next tick. Nothing falls into the two cells before that.
void SeekerToSeeker::HitNeighbours() {
    auto& gravity = *gameBoard_.GetSystem<IGravitySystem>();
    for (const Coord at : {input_.swappedFrom, input_.origin})
        gravity.BlockCellForSeconds(at, BoardTime::DeltaTime());
    const AttackScope attacks = gameBoard_.Attacking().CreateAttackScope();
    for (const Coord side : Seeker::neighbours)
        attacks.AttackCell(input_.origin + side, HitType::Power, input_.pieceA);
}

// The extra seekers are created in the origin's cell one by one, and leave it at once.
RecycledList<Piece*> SeekerToSeeker::GatherSeekers() {
    RecycledList<Piece*> seekers{input_.pieceA, input_.pieceB};
    for (Piece* const piece : seekers) piece->SetCell(nullptr);
    // Makes three seekers in all, or five with doubleSeekersEnabled. Their order in the list
    // decides when they lift off.
    for (int extra = seekerSystem_.doubleSeekersEnabled ? 3 : 1; extra > 0; --extra) {
        seekers.push_back(
            gameBoard_.Pieces().CreatePieceAt(input_.pieceA->Definition().id, input_.origin));
        seekers.back()->SetCell(nullptr);
    }
    return seekers;
}

// Gets the board from the seeker, so it needs no logic object. The target is unlocked before the
// hit, and the seeker is removed last because it's the attacker.
static void Attack(Coord at, Piece& seeker, PieceLocks& locks) {
    IGameBoard& board = seeker.GameBoard();
    locks.UnlockPiecesAt(at, board.Cells());
    const AttackScope attacks = board.Attacking().CreateAttackScope();
    attacks.DirectHitCell(at, HitType::Power, &seeker);
    Seeker::HandleCustomSeekerAttackRule(seeker, at, attacks);
    board.Pieces().CollectForGoal(seeker);
    board.Pieces().Remove(seeker);
}

Routine SeekerToSeeker::Run() {
    if (auto* const carpets = gameBoard_.GetSystem<ICarpetAttackSystem>())
        carpets->TryHitCoord(input_.origin);
    HitNeighbours();
    const auto locks = MakeRecycled<PieceLocks>();
    // The locks belong to all flights together, so what is left of them is released when Run ends,
    // not when one seeker lands.
    co_yield OnExit([locks] { locks->ReleaseAllLockedPieces(); });
    const SeekerSettings& settings = seekerSystem_.SeekerSettings();
    std::vector<Routine> flights;
    for (Piece* const piece : GatherSeekers()) {
        const auto state =
            piece->Busyness().Set<SeekerPropellerMovementState>(input_.origin, false);
        // Read before the flight is added, so the first seeker gets no extra time. With an added
        // time of 0.1, three seekers get 0, 0.1 and 0.2 seconds.
        const float extraTime = float(flights.size()) * settings.seekerToSeekerAddedLiftOffTime;
        flights.push_back(seekerSystem_.SeekerPropellerMovementRunner().Run(
            {piece, state, Attack, locks,
             MakeRecycled<DistanceBasedLiftOffTimeGetter>(settings, state, extraTime)}));
    }
    co_yield FiberHelper::RunParallel(std::move(flights));
}

ComboLogicFactory SeekerToSeekerFactory(IGameBoard& board) {
    const auto& seekerSystem = *board.GetSystem<SeekerSystem>();
    return
        [&board, &seekerSystem] { return std::make_unique<SeekerToSeeker>(board, seekerSystem); };
}
