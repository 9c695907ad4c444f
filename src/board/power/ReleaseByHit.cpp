#include "ReleaseByHit.h"

#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

Connection ReleaseByHit(IAttackSystem& attacking, AttackScope attacks,
                        std::shared_ptr<PieceLocks> locks) {
    return attacking.CellAttacked.Connect([attacks, locks](const CellAttackInfo& attack) {
        if (attack.attackScope == attacks) locks->UnlockPiecesAt(attack.at, attacks.BoardCells());
    });
}

Routine WaitUntilAttacksAreResolved(const IGameBoard* board, int startedIn) {
    while (board->FrameCount() == startedIn) co_yield NextStep;
}
