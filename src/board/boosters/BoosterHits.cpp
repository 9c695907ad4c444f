// The boosters that hit cells: the hammer, and those that sweep a line.
#include "BoosterStates.h"
#include "BoosterTypes.h"
#include "board/attacks/Health.h"
#include "board/gravity/IGravitySystem.h"
#include "board/matching/BoosterSettings.h"
#include "board/model/PieceLocks.h"
#include "board/model/Pieces.h"
#include "board/power/ReleaseByHit.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

// ---------------------------------------------------------------- the hammer
Piece* BoosterHitSingle::TryFindValidPieceFromCell(const Cell& cell) {
    // The first match in the cell's order wins. The flags must contain every bit of Power, where a
    // test for a non-zero result would accept just a part of it.
    for (Piece& piece : cell.IteratePieces())
        if (piece.GetState<HealthState>() ||
            (piece.Definition().hitFlags & HitType::Power) == HitType::Power)
            return &piece;
    return nullptr;
}

bool BoosterHitSingle::CanRunAt(IGameBoard& board, Coord at) const {
    const Cell* const cell = board.Cells().Get(at, CellsFilter::OnlyEnabledCells);
    return cell && TryFindValidPieceFromCell(*cell);
}

// Locks the piece until the hit, otherwise it might fall out of the cell first.
static Routine HitCellAfterDelay(IGameBoard* board, Coord at, float delay) {
    const Cell* const cell = board->Cells().Get(at, CellsFilter::OnlyEnabledCells);
    Piece* const piece = cell ? BoosterHitSingle::TryFindValidPieceFromCell(*cell) : nullptr;
    // The board may have changed since CanRunAt found a piece. Leaving here also avoids using up a
    // scope number.
    if (!piece) co_return;
    IAttackSystem& attacking = board->Attacking();
    const AttackScope attacks = attacking.CreateAttackScope();
    const auto locks = MakeRecycled<PieceLocks>();
    locks->LockPiece(piece);
    // Set up right after the lock, so that the piece is also released if the routine is stopped
    // during one of the waits below.
    co_yield OnExit([locks] { locks->ReleaseAllLockedPieces(); });
    // The attack below is resolved only in a later tick, so this connection has to last until the
    // final wait is over.
    const Connection released = ReleaseByHit(attacking, attacks, locks);
    co_yield BoardTime::Wait(delay);
    attacks.AttackCell(at, HitType::Power);
    co_yield WaitUntilAttacksAreResolved(board, board->FrameCount());
}

BoosterRun BoosterHitSingle::RunAt(IGameBoard& board, Coord at) const {
    const auto& settings = board.Setup().GetRequired<BoosterSettings>();
    const auto state = std::make_shared<BoosterHitSingleState>();
    state->hitSingleDelay = settings.hitSingleDelay;
    state->particlesDelay = settings.hitSingleParticlesDelay;
    state->animationDuration = settings.hitSingleAnimationDuration;
    // The routine and the state get the same delay, so that whatever shows the state can match its
    // timing to the attack.
    return {HitCellAfterDelay(&board, at, settings.hitSingleDelay), state};
}

// ---------------------------------------------------------------- lines
bool BoosterHitLine::CanRunAt(IGameBoard& board, Coord at) const {
    // Unlike the hammer, a line needs no piece in the chosen cell, only an enabled cell.
    return board.Cells().HasCell(at, CellsFilter::OnlyEnabledCells);
}

// The position where a line begins, at the edge of the board.
static Coord FindEntry(const Cells& cells, Coord at, Coord dir) {
    // Finds the bounds of all enabled cells, not just those in the line, so the entry itself may
    // be a gap. With x from 0 to 8 and y from 0 to 9, a line through (4, 3) enters at (8, 3) if it
    // moves left, and at (4, 0) if it moves towards higher y.
    Coord least = at, most = at;
    for (const Cell& cell : cells.Iterate(CellsFilter::OnlyEnabledCells)) {
        least = {std::min(least.x, cell.coord.x), std::min(least.y, cell.coord.y)};
        most = {std::max(most.x, cell.coord.x), std::max(most.y, cell.coord.y)};
    }
    if (dir.x != 0) return {dir.x < 0 ? most.x : least.x, at.y};
    return {at.x, dir.y < 0 ? most.y : least.y};
}

// Always travels the same distance, even on small boards, because that decides how long the view
// moves and when the board can be stable again.
static Routine ClearLine(IGameBoard* board, std::shared_ptr<BoosterHitLineState> state) {
    constexpr float cellsToTravel = 20;
    auto& gravity = *board->GetSystem<IGravitySystem>();
    // Until now, origin was the chosen cell. The state is shared, so its other holders see the
    // entry from here on.
    state->origin = FindEntry(board->Cells(), state->origin, state->dir);
    co_yield BoardTime::Wait(state->moveToStartTime);
    co_yield BoardTime::Wait(state->warmUpTime);
    // The whole line shares one scope, so a piece that takes one hit from each action isn't hit
    // again in its next cell.
    const AttackScope attacks = board->Attacking().CreateAttackScope();
    Coord next = state->origin;
    int cellsHit = 0;
    // Distances are in cells. The speed must be above 0, or the loop would never end.
    for (float travelled = 0; travelled <= cellsToTravel;
         travelled += state->speed * BoardTime::DeltaTime()) {
        // Catches up with all cells passed since the last step, so a long step leaves no gap. At
        // 10 cells per second and 0.25 seconds per step, travelled goes from 0 to 2.5 to 5:
        // nothing is hit at first, then the cells at offsets 0, 1 and 2, then 3 and 4. Offset 19
        // is the furthest that can be hit.
        for (; travelled > float(cellsHit); ++cellsHit, next = next + state->dir) {
            // The loop header still moves on to the next cell, so gaps and positions beyond the
            // board take as long to cross as cells do.
            if (!board->Cells().HasCell(next, CellsFilter::OnlyEnabledCells)) continue;
            // Comes before the attack, so that gravity is already held back when the attack
            // empties the cell.
            gravity.BlockCellForSeconds(next, state->blockGravityTime);
            attacks.AttackCell(next, HitType::Power);
        }
        co_yield NextStep;
    }
    // Reached only after the whole distance, so a routine that is stopped early doesn't set it.
    state->complete = true;
}

BoosterRun BoosterHitRow::RunAt(IGameBoard& board, Coord at) const {
    const auto& settings = board.Setup().GetRequired<BoosterSettings>();
    const auto state = std::make_shared<BoosterHitLineState>();
    // Moving left makes FindEntry choose the highest x, so the sweep begins at the right edge.
    state->dir = Coord::Left;
    state->origin = at;
    state->speed = float(settings.hitRowHitSpeed);
    state->warmUpTime = settings.hitRowWarmUpTime;
    state->moveToStartTime = settings.hitRowMoveToStartTime;
    state->delayAfterAnimation = settings.hitRowDelayAfterAnimation;
    state->blockGravityTime = settings.hitRowBlockGravityTime;
    // The routine shares the state with the caller, which can therefore follow the changes to
    // origin and complete.
    return {ClearLine(&board, state), state};
}

BoosterRun BoosterHitColumn::RunAt(IGameBoard& board, Coord at) const {
    const auto& settings = board.Setup().GetRequired<BoosterSettings>();
    const auto state = std::make_shared<BoosterHitLineState>();
    // Apart from the direction and the hitColumn settings, this matches the row, so a setting
    // added to the state has to be filled in by both.
    state->dir = Coord::Up;
    state->origin = at;
    state->speed = float(settings.hitColumnHitSpeed);
    state->warmUpTime = settings.hitColumnWarmUpTime;
    state->moveToStartTime = settings.hitColumnMoveToStartTime;
    state->delayAfterAnimation = settings.hitColumnDelayAfterAnimation;
    state->blockGravityTime = settings.hitColumnBlockGravityTime;
    return {ClearLine(&board, state), state};
}
