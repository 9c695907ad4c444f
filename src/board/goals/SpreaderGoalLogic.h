// The goal of covering the whole board with tiles that spread.
#pragma once
#include "GoalLogicBase.h"
#include "board/model/PieceTrackingList.h"

#include <optional>

class IGameBoard;
class LevelData;

class SpreaderGoalLogic final : public GoalLogicBase {
public:
    static constexpr std::string_view id = "Spread";  // its name in piece definitions

    SpreaderGoalLogic(IGameBoard& gameBoard, const LevelGoal& assetGoal);

    int GoalAmountLeft() const override { return numCells_ - int(spreadList_.Count()); }
    int GoalHealthLeft() const override { return GoalAmountLeft(); }
    bool IsGoalComplete() const override { return GoalAmountLeft() < 1; }
    bool CellContributesTowardsActiveGoal(const Cell& cell) const override;

private:
    PieceTrackingList spreadList_;
    int numCells_ = 0;  // including cells that are still closed
    Connection added_, removed_;
};

// If the level has such a goal, returns a cell that can never be covered because the piece in it
// neither moves nor breaks. Overlooks pieces that take hits but never break, such as launchers, so
// keep these out of levels with such a goal.
std::optional<Coord> FindUnreachableCell(const LevelData& level,
                                         const PieceDefinitions& definitions);
