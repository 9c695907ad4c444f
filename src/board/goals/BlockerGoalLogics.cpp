/*
 * Measures goals for large blockers from what is still on the board instead of counting down. Mega
 * blockers sum the hit points of the tracked pieces with the goal's id, and the two subclasses
 * differ only in the state class that holds those points. Retractable blockers ask the group
 * system for its count and health. Hits and group changes only trigger events, and listeners then
 * read the current numbers from the goal.
 */
#include "BlockerGoalLogics.h"

#include "board/attacks/Health.h"
#include "board/blockers/IRetractableBlockerGroups.h"
#include "board/blockers/RetractableBlockerState.h"
#include "board/elements/ColoredItemsState.h"
#include "board/systems/IGameBoard.h"

// ---------------------------------------------------------------- mega blockers
MegaBlockerGoalLogicBase::MegaBlockerGoalLogicBase(IGameBoard& gameBoard,
                                                   const LevelGoal& assetGoal,
                                                   const StateClass& health)
    : GoalLogicBase(assetGoal),
      health_(health),
      pieceTrackingList_(gameBoard.Pieces(),
                         [this](const Piece& piece) { return piece.Definition().id == PieceId(); }),
      pieceWasHit_(gameBoard.Attacking().PieceWasHit.Connect(
          [this](const HitInfo& hit) { OnPieceWasHit(hit); })) {}

bool MegaBlockerGoalLogicBase::HasHitPoints(const PieceDefinition& definition) const {
    // Asks the definition for a fresh state of the health class. Null means that its pieces start
    // without one, which GoalsTracker uses to warn about the level.
    return definition.MakeInitialState(health_) != nullptr;
}

// Only cells with one of the goal's pieces contribute. A region stays open as long as it has such a
// cell.
bool MegaBlockerGoalLogicBase::CellContributesTowardsActiveGoal(const Cell& cell) const {
    if (IsGoalComplete()) return false;
    for (const Piece& piece : cell.IteratePieces())
        if (piece.Definition().id == PieceId()) return true;
    return false;
}

// Recomputed on each call, so completion follows the board directly. Pieces with 3 and 2 hit
// points and one without the state give 3 + 2 + 1 = 6.
int MegaBlockerGoalLogicBase::CalculateGoalHealth() const {
    int sum = 0;
    for (const Piece* const piece : pieceTrackingList_) {
        const auto* const health =
            dynamic_cast<const IHealthState*>(piece->States().GetState(health_));
        sum += health ? health->HitPoints() : 1;
    }
    return sum;
}

void MegaBlockerGoalLogicBase::OnPieceWasHit(const HitInfo& hit) {
    if (hit.piece->Definition().id != PieceId()) return;
    // The flag is set only after the events are raised, so the first hit that finds the goal
    // complete is still reported and later ones are dropped while it stays complete. Checking
    // IsGoalComplete() alone would swallow that last report.
    if (updatedOnGoalComplete_ && IsGoalComplete()) return;
    GoalStateChanged.Raise();
    PieceCollected.Raise(*hit.piece);
    if (IsGoalComplete()) updatedOnGoalComplete_ = true;
}

// Changes no count, because the amount comes from the pieces themselves. Returning true keeps
// GoalsTracker from offering the piece to later goals.
bool MegaBlockerGoalLogicBase::PieceHitForGoal(Piece& piece) {
    if (IsGoalComplete() || piece.Definition().id != PieceId()) return false;
    PieceCollected.Raise(piece);
    return true;
}

MegaBlockerGoalLogic::MegaBlockerGoalLogic(IGameBoard& gameBoard, const LevelGoal& assetGoal)
    : MegaBlockerGoalLogicBase(gameBoard, assetGoal, HealthState::StaticClass()) {}

ColoredMegaBlockerGoalLogic::ColoredMegaBlockerGoalLogic(IGameBoard& gameBoard,
                                                         const LevelGoal& assetGoal)
    : MegaBlockerGoalLogicBase(gameBoard, assetGoal, ColoredItemsState::StaticClass()) {}

// ---------------------------------------------------------------- retractable blockers
RetractableBlockerGoalLogic::RetractableBlockerGoalLogic(IGameBoard& gameBoard,
                                                         const LevelGoal& assetGoal)
    : RetractableBlockerGoalLogic(gameBoard.GetSystem<IRetractableBlockerGroups>(), assetGoal) {}

RetractableBlockerGoalLogic::RetractableBlockerGoalLogic(IRetractableBlockerGroups* groups,
                                                         const LevelGoal& assetGoal)
    : GoalLogicBase(assetGoal), groups_(groups) {
    // Without the system there is nothing to listen to. The amount is then 0, so the goal counts
    // as complete from the start.
    if (!groups) return;
    const auto tell = [this](Piece& piece) {
        PieceCollected.Raise(piece);
        GoalStateChanged.Raise();
    };
    groupAdded_ = groups->OnGroupAdded.Connect(tell);
    groupRemoved_ = groups->OnGroupRemoved.Connect(tell);
}

int RetractableBlockerGoalLogic::GoalAmountLeft() const { return groups_ ? groups_->Count() : 0; }

int RetractableBlockerGoalLogic::GoalHealthLeft() const {
    return groups_ ? groups_->GetTotalHealthLeft() : 0;
}

bool RetractableBlockerGoalLogic::CellContributesTowardsActiveGoal(const Cell& cell) const {
    const Piece* const piece = cell.GetPiece();
    if (IsGoalComplete() || !piece || piece->Definition().id != PieceId()) return false;
    const auto* const state = piece->GetState<RetractableBlockerState>();
    // Of the pieces with the goal's id, only root blocks make their cell count. A piece without
    // the state doesn't count either.
    return state && state->IsRootBlock();
}
