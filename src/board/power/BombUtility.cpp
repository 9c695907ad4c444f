/*
 * Runs a blast as a wave that spreads from its centre. Run lists the bomb as active and waits for
 * the build-up, PlanAttacks gives each cell a delay, and RunBlast locks the targets and hits each
 * cell when its delay is over. Gravity isn't blocked by Run: the caller does that first with
 * BlockGravity.
 */
#include "BombUtility.h"

#include "ActivePowerPiecesSystem.h"
#include "ReleaseByHit.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Pieces.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "foundation/log/log.h"

static constexpr LogCategory bombLog{"PowerPieces"};

RecycledList<Coord> BombUtility::GetSquareFormationOfSize(int size) {
    RecycledList<Coord> formation;
    // Both ends are included, so size 1 gives 3 * 3 = 9 offsets and size 2 gives 25.
    for (int x = -size; x <= size; ++x)
        for (int y = -size; y <= size; ++y) formation.push_back({x, y});
    return formation;
}

void BombUtility::BlockGravity(const Blast& blast, IGravitySystem& gravitySystem) {
    // Size 2 at 4 cells a second takes 0.5 seconds, added to the build-up below.
    const float spreading =
        blast.blastUnitPerSecond > 0 ? float(blast.size) / blast.blastUnitPerSecond : 0;
    for (const Coord offset : GetSquareFormationOfSize(blast.size))
        gravitySystem.BlockCellForSeconds(blast.at + offset, blast.buildupTime + spreading);
}

namespace {
struct DelayedAttack {
    Coord target;
    float delay;  // seconds
};

// In the order of the formation, which is also the order of the hits in one tick.
RecycledList<DelayedAttack> PlanAttacks(const Blast& blast) {
    const float speed = blast.blastUnitPerSecond;
    if (speed <= 0)
        Log::Warning(
            bombLog,
            "A blast must spread at more than 0 cells a second, not {0}: everything is hit at once",
            speed);
    RecycledList<DelayedAttack> attacks;
    // The cells next to the centre have no delay. At 4 cells a second, offset (2,0) is hit after
    // (2 - 1) / 4 = 0.25 seconds. The centre gets -0.25, which is due in the first pass.
    for (const Coord offset : BombUtility::GetSquareFormationOfSize(blast.size))
        attacks.push_back({blast.at + offset, speed > 0 ? (offset.Magnitude() - 1) / speed : 0});
    return attacks;
}

std::shared_ptr<PieceLocks> LockTargets(const RecycledList<DelayedAttack>& attacks,
                                        const Pieces& pieces) {
    auto locks = MakeRecycled<PieceLocks>();
    for (const auto& [target, delay] : attacks)
        locks->LockPiece(pieces.GetMainPieceAt(target, CellsFilter::OnlyEnabledCells));
    return locks;
}

Routine RunBlast(Piece* bomb, RecycledList<DelayedAttack> attacks) {
    IGameBoard& board = bomb->GameBoard();
    const int startedIn = board.FrameCount();
    IAttackSystem& attacking = board.Attacking();
    const AttackScope scope = attacking.CreateAttackScope();
    const auto locks = LockTargets(attacks, board.Pieces());
    co_yield OnExit([locks] { locks->ReleaseAllLockedPieces(); });
    const Connection released = ReleaseByHit(attacking, scope, locks);
    for (float elapsed = 0; !attacks.empty(); elapsed += BoardTime::DeltaTime()) {
        // A cell is hit and dropped from the list in the same pass, so it can't be hit twice.
        std::erase_if(attacks, [&](const DelayedAttack& attack) {
            if (attack.delay > elapsed) return false;
            scope.AttackCell(attack.target, HitType::Power, bomb);
            return true;
        });
        co_yield NextStep;
    }
    // Run only ends after this wait, so the bomb still counts as active while its hits are being
    // resolved.
    co_yield WaitUntilAttacksAreResolved(&board, startedIn);
}
}  // namespace

Routine BombUtility::Run(Piece* bomb, Blast blast, std::function<void()> buildupDone) {
    auto& activePowerPieces = *bomb->GameBoard().GetSystem<ActivePowerPiecesSystem>();
    activePowerPieces.AddActivePowerPiece(*bomb);
    co_yield OnExit(
        [&activePowerPieces, bomb] { activePowerPieces.RemoveActivePowerPiece(*bomb); });
    co_yield BoardTime::Wait(blast.buildupTime);
    // Called before RunBlast looks for its targets, so the locks reflect what the callback changes
    // on the board.
    if (buildupDone) buildupDone();
    co_yield RunBlast(bomb, PlanAttacks(blast));
}
