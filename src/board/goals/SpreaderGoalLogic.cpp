#include "SpreaderGoalLogic.h"

#include "board/model/IGameBoard.h"

#include <algorithm>

SpreaderGoalLogic::SpreaderGoalLogic(IGameBoard& gameBoard, const LevelGoal& assetGoal)
    : GoalLogicBase(assetGoal),
      spreadList_(gameBoard.Pieces(), [this](const Piece& piece) { return IsMatch(piece); }),
      added_(spreadList_.Added.Connect([this](Piece& tile) {
          GoalStateChanged.Raise();
          PieceCollected.Raise(tile);
      })),
      removed_(spreadList_.Removed.Connect([this](Piece&) { GoalStateChanged.Raise(); })) {
    for ([[maybe_unused]] const Cell& cell : gameBoard.Cells().Iterate(CellsFilter::AllCells))
        ++numCells_;
}

bool SpreaderGoalLogic::CellContributesTowardsActiveGoal(const Cell& cell) const {
    if (IsGoalComplete()) return false;
    for (const Piece& piece : cell.IteratePieces())
        if (IsMatch(piece)) return false;
    return true;
}
