/*
 * Counts ordinary goals in three ways: down from a fixed number, by the matching pieces still on
 * the board, or up as pieces are removed. The first two share a completion rule that also waits
 * for spawners of the goal's piece. Fixed amounts change only when GoalsTracker offers a collected
 * piece, while the other two listen to the board's own changes.
 */
#include "NormalGoalLogics.h"

#include "board/attacks/Health.h"
#include "board/elements/CarpetSpawner.h"
#include "board/elements/CollectItem.h"
#include "board/elements/DropCollectible.h"
#include "board/level/Traits.h"

#include <algorithm>

bool GoalLogicBase::IsMatch(const Piece& piece) const {
    return IsMatch(piece.Definition().id, ColorableState::TryGetColour(&piece));
}

static bool IsIgnoredByGoals(const Piece& piece) {
    return piece.States().GetStateImplementing<IGoalTrackingIgnoreState>();
}

// ---------------------------------------------------------------- what they share
NormalGoalLogicBase::NormalGoalLogicBase(Pieces& pieces, const LevelGoal& assetGoal)
    : GoalLogicBase(assetGoal), pieces_(pieces), spawners_(pieces, [this](const Piece& piece) {
          // Tracks the spawners that can still produce this goal's piece.
          const auto* const spawner = piece.Definition().GetComponent<CarpetSpawner>();
          return spawner && spawner->carpetPieceDefinition == PieceId();
      }) {}

bool NormalGoalLogicBase::IsGoalComplete() const {
    // The amount alone isn't enough: with 0 left and one such spawner on the board, the goal stays
    // open.
    return GoalAmountLeft() < 1 && spawners_.Count() == 0;
}

// True for a drop right above a part of the board that is still closed: it has to wait until that
// opens.
static bool IsWaitingForRegion(const Piece& piece) {
    const Cell* const cell = piece.Cell();
    // A cell below must exist but not be enabled. At the bottom edge there is no cell below at
    // all, so a drop there isn't waiting. Neither is one whose cell blocks downward gravity.
    return cell && piece.Has<DropCollectible>() &&
           !cell->Traits().Has<CellTraitBlockDownwardsGravity>() &&
           !cell->GetNeighbor(Coord::Down, CellsFilter::OnlyEnabledCells) &&
           cell->GetNeighbor(Coord::Down, CellsFilter::AllCells);
}

bool NormalGoalLogicBase::CellContributesTowardsActiveGoal(const Cell& cell) const {
    if (IsGoalComplete()) return false;
    // The first matching piece decides for the whole cell, and pieces after it aren't looked at.
    for (const Piece& piece : cell.IteratePieces())
        if (IsMatch(piece)) return !IsWaitingForRegion(piece);
    return false;
}

// ---------------------------------------------------------------- a fixed number
NormalGoalLogicFixedAmount::NormalGoalLogicFixedAmount(Pieces& pieces, const LevelGoal& assetGoal)
    : NormalGoalLogicBase(pieces, assetGoal), amountLeft_(assetGoal.pieceGoal) {}

bool NormalGoalLogicFixedAmount::PieceHitForGoal(Piece& piece) {
    // Refusing once the amount is used up lets GoalsTracker offer the piece to the next goal.
    if (amountLeft_ < 1 || !IsMatch(piece)) return false;
    // Lowered before the events, so listeners read the new amount.
    --amountLeft_;
    GoalStateChanged.Raise();
    PieceCollected.Raise(piece);
    return true;
}

// Counts at least 1 for each piece that is still wanted, because some may not have appeared yet.
int NormalGoalLogicFixedAmount::GoalHealthLeft() const {
    if (amountLeft_ < 1) return 0;
    RecycledList<int> hitPoints;
    for (const Piece& piece : pieces_.IteratePieces(CellsFilter::OnlyEnabledCells)) {
        if (!IsMatch(piece)) continue;
        const auto* const health = piece.GetState<HealthState>();
        // One matching piece without hit points settles the answer: each wanted piece then counts
        // 1, whatever the others have.
        if (!health) return amountLeft_;
        // Values outside 1 to 99 are left out of the estimate.
        if (health->HitPoints() > 0 && health->HitPoints() < 100)
            hitPoints.push_back(health->HitPoints());
    }
    // Sorted so that the cheapest pieces are summed first. With 2 wanted and hit points 5, 1 and
    // 3, the result is 1 + 3 = 4. With 4 wanted and only 1 and 2 on the board, the sum is 3 and
    // the lower bound makes it 4.
    std::ranges::sort(hitPoints);
    int sum = 0;
    for (int i = 0; i < std::min(amountLeft_, int(hitPoints.size())); ++i)
        sum += hitPoints[std::size_t(i)];
    return std::max(sum, amountLeft_);
}

// ---------------------------------------------------------------- all of them
NormalGoalLogicClearAll::NormalGoalLogicClearAll(Pieces& pieces, const LevelGoal& assetGoal)
    : NormalGoalLogicBase(pieces, assetGoal),
      clearAllList_(pieces, [this](const Piece& piece) { return IsMatch(piece); }) {
    // Builds one handler per event. The event is captured by reference, which works because it's a
    // member of this goal.
    const auto tell = [this](Event<Piece&>& event) {
        return [this, &event](Piece& piece) {
            if (IsIgnoredByGoals(piece)) return;
            event.Raise(piece);
            GoalStateChanged.Raise();
        };
    };
    added_ = clearAllList_.Added.Connect(tell(PieceAdded));
    removed_ = clearAllList_.Removed.Connect(tell(PieceCollected));
}

int NormalGoalLogicClearAll::GoalHealthLeft() const {
    int sum = 0;
    for (const Piece* const piece : clearAllList_) {
        const auto* const health = piece->GetState<HealthState>();
        // Pieces without hit points count 1, so they keep the sum above 0 until they're gone.
        sum += health ? health->HitPoints() : 1;
    }
    return sum;
}

// ---------------------------------------------------------------- as many as possible
CollectItemGoalLogic::CollectItemGoalLogic(Pieces& pieces, const LevelGoal& assetGoal)
    : GoalLogicBase(assetGoal),
      removed_(pieces.PieceRemoved.Connect([this](Piece& piece) { OnPieceRemoved(piece); })) {}

void CollectItemGoalLogic::OnPieceRemoved(Piece& piece) {
    if (!IsMatch(piece) || IsIgnoredByGoals(piece)) return;
    const auto* const item = piece.Definition().GetComponent<CollectItem>();
    // One piece can be worth several: an item with a collectAmount of 5 adds 5, and a piece
    // without the component adds 1. The total is updated before the event, so listeners see it.
    collected_ += item ? item->collectAmount : 1;
    PieceCollected.Raise(piece);
}
