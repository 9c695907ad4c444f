/*
 * Lets a seeker carry the other power piece to a target. Run first calls TakePayload, which sets
 * the pointers and the movement state that all later steps use. It then hits the cells around the
 * origin and leaves the flight to SeekerSystem, with Attack as the callback for the landing.
 */
#include "SeekerToAny.h"

#include "ComboLogicFactories.h"
#include "board/attacks/IAttackSystem.h"
#include "board/elements/ICarpetAttackSystem.h"
#include "board/model/Pieces.h"
#include "board/power/PowerPieceStates.h"
#include "board/seekers/Seeker.h"
#include "board/seekers/SeekerLiftOffTimes.h"
#include "board/seekers/SeekerSystem.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

void SeekerToAny::TakePayload() {
    // True if the seeker is pieceB, the piece that was moved onto, and pieceA is the payload.
    const bool seekerWasMoved = !input_.pieceA->Has<Seeker>();
    seekerPiece_ = seekerWasMoved ? input_.pieceB : input_.pieceA;
    payloadPiece_ = seekerWasMoved ? input_.pieceA : input_.pieceB;
    payloadPiece_->SetCell(nullptr);
    payloadPiece_->States().AddState<SeekerPayload>();
    if (auto* const carpets = gameBoard_.GetSystem<ICarpetAttackSystem>())
        carpets->TryHitCell(seekerPiece_->Cell());
    propellerMovementState_ =
        seekerPiece_->Busyness().Set<SeekerPropellerMovementState>(input_.origin, seekerWasMoved);
    propellerMovementState_->payloadId = payloadPiece_->Definition().id;
}

void SeekerToAny::DoNeighbourDamage() {
    const AttackScope attacks = gameBoard_.Attacking().CreateAttackScope();
    for (const Coord side : Seeker::neighbours)
        attacks.DirectHitCell(input_.origin + side, HitType::Power, seekerPiece_);
}

Routine SeekerToAny::Run() {
    TakePayload();
    DoNeighbourDamage();
    // Has to wait until here, because TakePayload still needs the seeker's cell to hit the carpet.
    seekerPiece_->SetCell(nullptr);
    const auto locks = MakeRecycled<PieceLocks>();
    // Set up before the flight, so that no piece stays locked once Run has ended. The function
    // shares ownership of the locks.
    co_yield OnExit([locks] { locks->ReleaseAllLockedPieces(); });
    const auto attack = [this](Coord at, Piece& seeker, PieceLocks& held) {
        Attack(at, seeker, held);
    };
    const auto liftOffTime = MakeRecycled<DistanceBasedLiftOffTimeGetter>(
        seekerSystem_.SeekerSettings(), propellerMovementState_, 0);
    co_yield seekerSystem_.RunWithExtraSeeker(
        {seekerPiece_, propellerMovementState_, attack, locks, liftOffTime, payloadPiece_},
        input_.origin);
}

// If two seekers fly, the first one to land drops the payload, which then goes off by itself.
void SeekerToAny::Attack(Coord at, Piece& seeker, PieceLocks& locks) {
    locks.UnlockPiecesAt(at, gameBoard_.Cells());
    if (!payloadPiece_->IsDying()) {
        // Set before the hit, so that the payload already knows its target when it goes off.
        payloadPiece_->GetState<SeekerPayload>()->target = at;
        gameBoard_.Attacking().CreateAttackScope().DirectHit(*payloadPiece_, at, HitType::Power,
                                                             &seeker);
    }
    // The seeker is the attacker of the hit above, so it's removed only afterwards. A second
    // seeker finds the payload dying and comes straight here.
    gameBoard_.Pieces().CollectForGoal(seeker);
    gameBoard_.Pieces().Remove(seeker);
}

ComboLogicFactory SeekerToAnyFactory(IGameBoard& board) {
    auto& seekerSystem = *board.GetSystem<SeekerSystem>();
    return [&board, &seekerSystem] { return std::make_unique<SeekerToAny>(board, seekerSystem); };
}
