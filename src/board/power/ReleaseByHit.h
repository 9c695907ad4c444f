// Releases held pieces when they're hit. Gravity and matching run before the attacks, so if a piece
// were released any earlier, it would fall away and the hit would meet an empty cell.
#pragma once
#include "board/attacks/IAttackSystem.h"
#include "board/model/PieceLocks.h"

class IGameBoard;
class Routine;

// As long as the connection exists, each attack of this scope first releases what the locks hold in
// its cell.
Connection ReleaseByHit(IAttackSystem& attacking, AttackScope attacks,
                        std::shared_ptr<PieceLocks> locks);

// Waits for the next tick if the effect has started in this one. An effect that orders all its hits
// in its first tick needs this, or it would release its pieces before the hits.
Routine WaitUntilAttacksAreResolved(const IGameBoard* board, int startedIn);
