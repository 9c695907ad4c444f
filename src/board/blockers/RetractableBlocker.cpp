/*
 * Makes a hit on a chain retract one block from its far end, and passes busy locks along the
 * chain. PieceInitialized connects the parts: a hit leads to TakeHit, which picks the block that
 * dies, and its death runs Retract, which slides the block back and unlinks it. Neighbours are
 * found through the parent and child pointers of the states, so a block without links acts alone.
 */
#include "RetractableBlocker.h"

#include "board/model/Cell.h"
#include "board/systems/BoardTime.h"
#include "foundation/collections/contains.h"

namespace {
RetractableBlockerState& StateOfBlock(const Piece& piece) {
    return *piece.GetState<RetractableBlockerState>();
}

bool IsRetracting(const RetractableBlockerState& block) {
    return block.Owner()->Busyness().Get<RetractableBlockerBusyState>();
}

// ---------------------------------------------------------------- hits
// Passes the hit on towards the head, to the last block that isn't retracting yet. An attack
// removes only one block.
void TakeHit(Piece& piece, int attackScope) {
    RetractableBlockerState& block = StateOfBlock(piece);
    const auto& consumed = block.consumedAttackScopes;
    if (Contains(consumed, attackScope)) return;
    if (block.parent && !IsRetracting(*block.parent))
        return TakeHit(*block.parent->Owner(), attackScope);
    // Take a chain with root R, then A, then head H. A hit on R with scope 7 is passed to A and on
    // to H. H dies, and 7 is noted in A and R, so when the same attack also hits A, nothing more
    // happens.
    for (auto* above = block.parent; above; above = above->parent)
        above->consumedAttackScopes.push_back(attackScope);
    for (auto* below = block.child; below; below = below->child)
        below->consumedAttackScopes.push_back(attackScope);
    // This comes last, because the death unlinks the block, and the loops above could then no
    // longer reach the others.
    piece.Die();
}

// ---------------------------------------------------------------- retracting
Routine Retract(Piece* piece) {
    constexpr float retractionSpeed = 6;  // blocks per second
    if (piece->IsBusy()) co_return;       // Set would throw
    const auto state = piece->Busyness().Set<RetractableBlockerBusyState>();
    while (state->retractionPercent < 1) {
        if (!StateOfBlock(*piece).parent) {  // otherwise, wait for the blocks beyond it
            // The value is a fraction, despite its name. With steps of 1/60 second each adds 0.1,
            // so a block needs about ten.
            state->retractionPercent += BoardTime::DeltaTime() * retractionSpeed;
            if (state->retractionPercent > 1) break;
        }
        co_yield NextStep;
    }
    state->retractionPercent = 1;
    // This clears the parent of the next block, which lets that block start to slide if it's
    // waiting in the loop above.
    StateOfBlock(*piece).Unlink();
    co_yield NextStep;
}
}  // namespace

// Locking one block locks the whole chain, up to blocks that are already busy. Releasing one
// releases the others too.
void RetractableBlocker::PieceInitialized(Piece& piece) const {
    piece.InstallDeathSequence([](Piece& dying) { return Retract(&dying); });
    piece.KeepConnection(piece.WasHit.Connect(
        [](const HitInfo& hit) { TakeHit(*hit.piece, hit.attackInfo.attackScope.Number()); }));
    // Builds the handler for both events, with act as the PieceBusyness method to call on the
    // neighbours. The links are read when the event is raised, not now, so the handler follows a
    // chain that is linked or shortened later.
    const auto forNeighbours = [&piece](auto act) {
        return [&piece, act](const ILockOwner& owner) {
            const RetractableBlockerState& block = StateOfBlock(piece);
            for (auto* const neighbour : {block.parent, block.child})
                if (neighbour) (neighbour->Owner()->Busyness().*act)(owner);
        };
    };
    PieceBusyness& busyness = piece.Busyness();
    piece.KeepConnection(
        busyness.BusyLockAquired.Connect(forNeighbours(&PieceBusyness::TryAcquireLock)));
    piece.KeepConnection(
        busyness.BusyLockReleased.Connect(forNeighbours(&PieceBusyness::TryReleaseLock)));
}

bool RetractableBlocker::ShouldBlockDiagonalGravity(const Cell& target, const Piece& piece,
                                                    const Cell& fallingFrom) const {
    const Cell* const cell = piece.Cell();
    if (!cell || (target.coord - cell->coord).Magnitude() > 1) return false;
    // A piece falling from (3, 4) to (2, 3) is stopped by a block at (2, 2) that is linked to one
    // at (3, 3), because (3, 3) is in the column it comes from, and lower.
    const auto liesBelow = [&fallingFrom](const RetractableBlockerState* block) {
        const Cell* const its = block ? block->Owner()->Cell() : nullptr;
        return its && its->coord.x == fallingFrom.coord.x && its->coord.y < fallingFrom.coord.y;
    };
    const RetractableBlockerState& block = StateOfBlock(piece);
    return liesBelow(block.parent) || liesBelow(block.child);
}
