/*
 * Runs a seeker from its activation to its landing. PieceInitialized installs LiftOff, which makes
 * the piece busy with a flight state, hits the neighbours, takes the piece out of its cell and
 * hands it to SeekerSystem. The attack that it passes along runs at the landing and uses the same
 * locks as the flight.
 */
#include "Seeker.h"

#include "ICustomSeekerAttackRule.h"
#include "SeekerSettings.h"
#include "SeekerSystem.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Pieces.h"
#include "board/power/PowerPieceActivation.h"
#include "board/power/PowerPieceStates.h"
#include "board/power/ReleaseByHit.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"

// A component takes part just by also deriving from ICustomSeekerAttackRule, because the cast
// finds it. Several rules run in the order of the components.
void Seeker::HandleCustomSeekerAttackRule(Piece& seeker, Coord at, const AttackScope& attacks) {
    for (const auto& component : seeker.Definition().IterateComponents())
        if (const auto* const rule = dynamic_cast<ICustomSeekerAttackRule*>(component.get()))
            rule->Handle(seeker, at, attacks);
}

// Blocks gravity in the seeker's own cell and in the four around it, so that the gaps don't fill
// up at once.
static void HitNeighbours(Piece& seeker, Coord at, float gravityBlockTime) {
    IGameBoard& board = seeker.GameBoard();
    auto& gravity = *board.GetSystem<IGravitySystem>();
    const AttackScope attacks = board.Attacking().CreateAttackScope();
    gravity.BlockCellForSeconds(at, gravityBlockTime);
    for (const Coord side : Seeker::neighbours) {
        attacks.DirectHitCell(at + side, HitType::Power, &seeker);
        gravity.BlockCellForSeconds(at + side, gravityBlockTime);
    }
}

// The custom rules need a target that isn't held. After that, it's held again until the hit.
static SeekerAttack MakeSeekerAttack(AttackScope attacks) {
    return [attacks](Coord at, Piece& seeker, PieceLocks& locks) {
        locks.UnlockPiecesAt(at, attacks.BoardCells());
        attacks.AttackCell(at, HitType::Power, &seeker);
        Seeker::HandleCustomSeekerAttackRule(seeker, at, attacks);
        // Looks the piece up again, because the attack may have removed the one that was locked
        // before.
        locks.LockPiece(
            seeker.GameBoard().Pieces().GetMainPieceAt(at, CellsFilter::OnlyEnabledCells));
    };
}

static Routine LiftOff(Piece* piece, std::shared_ptr<PieceLocks> locks) {
    const auto from = ExplosionCellOf(*piece);
    if (!from) co_return;
    IGameBoard& board = piece->GameBoard();
    SeekerSystem& seekers = *board.GetSystem<SeekerSystem>();
    const auto state = piece->Busyness().Set<SeekerPropellerMovementState>(*from, false);
    // A seeker that magic has spawned skips both the wait and the hits on its neighbours.
    if (!piece->GetState<SpawnedByMagicState>()) {
        const float liftOffTime = seekers.SeekerSettings().liftOffTime;
        co_yield BoardTime::Wait(liftOffTime);
        HitNeighbours(*piece, *from, liftOffTime);
    }
    // Read before the attack on its own cell, so that the wait at the end can take that attack
    // into account.
    const int startedIn = board.FrameCount();
    const AttackScope attacks = board.Attacking().CreateAttackScope();
    const Connection released = ReleaseByHit(board.Attacking(), attacks, locks);
    attacks.AttackCell(*from, HitType::Power);  // hits what is left in its cell
    // From here on the piece has no cell, so the flight gets its start from the value read at the
    // beginning.
    piece->SetCell(nullptr);
    co_yield seekers.RunWithExtraSeeker({piece, state, MakeSeekerAttack(attacks), locks,
                                         seekers.CreateLiftOffTimeGetter(state, *piece)},
                                        *from);
    co_yield WaitUntilAttacksAreResolved(&board, startedIn);
}

void Seeker::PieceInitialized(Piece& piece) const { InstallActivation(piece, LiftOff); }
