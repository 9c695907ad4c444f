// The goals of most levels: a fixed number of pieces of a kind, all of them, or as many as
// possible.
#pragma once
#include "GoalLogicBase.h"
#include "board/model/PieceTrackingList.h"

class NormalGoalLogicBase : public GoalLogicBase {
public:
    NormalGoalLogicBase(Pieces& pieces, const LevelGoal& assetGoal);

    bool IsGoalComplete() const override;
    bool CellContributesTowardsActiveGoal(const Cell& cell) const override;

protected:
    Pieces& pieces_;

private:
    const PieceTrackingList spawners_;  // these will still add pieces to the goal
};

class NormalGoalLogicFixedAmount final : public NormalGoalLogicBase, public IGoalConsumer {
public:
    NormalGoalLogicFixedAmount(Pieces& pieces, const LevelGoal& assetGoal);

    int GoalAmountLeft() const override { return amountLeft_; }
    int GoalHealthLeft() const override;  // assuming that the weakest pieces are hit first
    bool PieceHitForGoal(Piece& piece) override;

private:
    int amountLeft_;
};

class NormalGoalLogicClearAll final : public NormalGoalLogicBase {
public:
    NormalGoalLogicClearAll(Pieces& pieces, const LevelGoal& assetGoal);

    int GoalAmountLeft() const override { return int(clearAllList_.Count()); }
    int GoalHealthLeft() const override;

private:
    PieceTrackingList clearAllList_;
    Connection added_, removed_;
};

// Counts up, and never keeps a level from being won.
class CollectItemGoalLogic final : public GoalLogicBase {
public:
    CollectItemGoalLogic(Pieces& pieces, const LevelGoal& assetGoal);

    int GoalAmountLeft() const override { return collected_; }
    int GoalHealthLeft() const override { return collected_; }
    bool IsCollectItemGoal() const override { return true; }
    bool IsGoalComplete() const override { return true; }
    bool CellContributesTowardsActiveGoal(const Cell&) const override { return false; }

private:
    void OnPieceRemoved(Piece& piece);

    int collected_ = 0;
    Connection removed_;
};
