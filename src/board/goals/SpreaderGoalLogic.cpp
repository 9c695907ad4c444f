/*
 * Counts the cells that spreading tiles still have to cover, and checks level data for cells they
 * could never reach. The goal keeps a live list of matching pieces and compares its length with
 * the number of cells counted at construction, while the list's events tell listeners about
 * changes. FindUnreachableCell needs no board: it finds the goal's piece kind in the level and
 * compares the positions of its tiles with those that other pieces keep closed.
 */
#include "SpreaderGoalLogic.h"

#include "PieceSpecificGoalLogic.h"
#include "board/elements/Cherry.h"
#include "board/elements/DropCollectible.h"
#include "board/gravity/Gravity.h"
#include "board/level/LevelData.h"
#include "board/matching/Matchable.h"
#include "board/model/StaticMultiCellLayout.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

SpreaderGoalLogic::SpreaderGoalLogic(IGameBoard& gameBoard, const LevelGoal& assetGoal)
    : GoalLogicBase(assetGoal),
      spreadList_(gameBoard.Pieces(), [this](const Piece& piece) { return IsMatch(piece); }),
      added_(spreadList_.Added.Connect([this](Piece& tile) {
          // A new tile is progress here, so adding a piece also raises PieceCollected. Losing one
          // only raises the state change, since the amount left goes up again.
          GoalStateChanged.Raise();
          PieceCollected.Raise(tile);
      })),
      removed_(spreadList_.Removed.Connect([this](Piece&) { GoalStateChanged.Raise(); })) {
    for ([[maybe_unused]] const Cell& cell : gameBoard.Cells().Iterate(CellsFilter::AllCells))
        ++numCells_;
}

bool SpreaderGoalLogic::CellContributesTowardsActiveGoal(const Cell& cell) const {
    // Once the board is covered, no cell contributes. Until then, the ones without a tile do.
    if (IsGoalComplete()) return false;
    for (const Piece& piece : cell.IteratePieces())
        if (IsMatch(piece)) return false;
    return true;
}

// ---------------------------------------------------------------- levels that can't be won
static const PieceDefinition* FindSpreadingGoal(const LevelData& level,
                                                const PieceDefinitions& definitions) {
    const auto* const goals = level.GetData<LevelGoals>();
    if (!goals) return nullptr;
    for (const LevelGoal& goal : goals->goals) {
        const PieceDefinition* const kind = definitions.Get(goal.pieceId);
        const auto* const own = kind ? kind->GetComponent<PieceSpecificGoalLogic>() : nullptr;
        if (own && own->goalLogicType == SpreaderGoalLogic::id) return kind;
    }
    return nullptr;
}

// A piece above others, such as a tap, only keeps the tiles away if nothing can match below it.
static bool KeepsTilesAway(const PieceDefinition& kind) {
    if (kind.boardLayer > BoardLayer::Main && !kind.HasComponent<MatchBlocker>()) return false;
    return kind.hitFlags == HitType::None && !kind.HasComponent<Gravity>() &&
           !kind.HasComponent<Cherry>() && !kind.HasComponent<DropCollectible>();
}

std::optional<Coord> FindUnreachableCell(const LevelData& level,
                                         const PieceDefinitions& definitions) {
    const PieceDefinition* const tile = FindSpreadingGoal(level, definitions);
    if (!tile || !level.boardData.pieces) return {};
    // Both lists must be complete before they are compared, because a tile may come later in the
    // level data than the piece that closes its cell.
    std::vector<Coord> covered, closed;
    for (const PieceData& piece : *level.boardData.pieces) {
        const PieceDefinition* const kind = definitions.Get(piece.id);
        if (kind == tile) covered.push_back(piece.pos);
        if (!kind || kind == tile || !KeepsTilesAway(*kind)) continue;
        const auto* const layout = kind->GetComponent<StaticMultiCellLayout>();
        for (const Coord offset : layout ? layout->coords : std::vector<Coord>{Coord::Zero})
            closed.push_back(piece.pos + offset);
    }
    // A closed cell is fine if a tile starts in it. For example, a piece at (2,3) with offsets
    // (0,0) and (1,0) closes (2,3) and (3,3); with a tile at (2,3) only, the result is (3,3).
    for (const Coord at : closed)
        if (!Contains(covered, at)) return at;
    return {};
}
