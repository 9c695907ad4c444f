// The goal to cover the whole board with what spreads.
#pragma once
#include "GoalLogicBase.h"
#include "board/model/PieceTrackingList.h"

class IGameBoard;

class SpreaderGoalLogic final : public GoalLogicBase {
public:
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
