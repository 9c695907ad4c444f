// Gravity and matching tick before the attacks. So a held piece is let go by its hit, never
// earlier: it would fall away, and the hit would meet an empty cell.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/model/PieceLocks.h"

class IGameBoard;
class Routine;

// Until the connection goes, each attack of this scope first frees what the locks hold in its cell.
Connection ReleaseByHit(IAttackSystem& attacking, AttackScope attacks,
                        std::shared_ptr<PieceLocks> locks);

// An effect that orders all of its hits in the tick in which it starts waits for them by this
// before it lets go of the rest. Whoever has started in an earlier tick doesn't wait.
Routine UntilAttacksAreResolved(const IGameBoard* board, int startedIn);
