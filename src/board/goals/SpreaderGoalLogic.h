// The goal to cover the whole board with what spreads.
#pragma once
#include "GoalLogicBase.h"
#include "board/model/PieceTrackingList.h"

#include <optional>

class IGameBoard;
class LevelData;

class SpreaderGoalLogic final : public GoalLogicBase {
public:
    static constexpr std::string_view id = "Spread";  // by which definitions name it

    SpreaderGoalLogic(IGameBoard& gameBoard, const LevelGoal& assetGoal);

    int GoalAmountLeft() const override { return numCells_ - int(spreadList_.Count()); }
    int GoalHealthLeft() const override { return GoalAmountLeft(); }
    bool IsGoalComplete() const override { return GoalAmountLeft() < 1; }
    bool CellContributesTowardsActiveGoal(const Cell& cell) const override;

private:
    PieceTrackingList spreadList_;
    int numCells_ = 0;  // all of them, also those that are closed for now
    Connection added_, removed_;
};

// Whether a level has such a goal although one of its cells can never be covered: what lies there
// neither moves nor breaks.
std::optional<Coord> FindCellOutOfReach(const LevelData& level,
                                        const PieceDefinitions& definitions);
