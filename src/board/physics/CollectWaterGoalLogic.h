// The goal to collect a certain percentage of a level's water. The goal's amount in the level is
// that percentage.
#pragma once
#include "board/goals/GoalLogicBase.h"

class IGameBoard;
class PhysicsSystem;

int PercentOf(int amount, int percent);  // halves are rounded to even

class CollectWaterGoalLogic final : public GoalLogicBase {
public:
    static constexpr std::string_view id = "CollectWater";  // its name in definitions

    CollectWaterGoalLogic(IGameBoard& gameBoard, const LevelGoal& levelGoal);

    // Such as "water-Slime". Each theme needs an icon in content/GameBoard/Goals/, otherwise the
    // goal isn't shown.
    std::string IconId() const override;
    int GoalAmountLeft() const override { return goalAmountLeft_; }
    int GoalHealthLeft() const override { return goalAmountLeft_; }
    bool HasSpecialCountingRules() const override { return true; }
    bool IsGoalComplete() const override { return goalAmountLeft_ < 1; }
    bool IsMatch(std::string_view, MatchColors) const override { return false; }
    bool CellContributesTowardsActiveGoal(const Cell&) const override { return false; }

private:
    void UpdateState();

    const int percent_;
    const PhysicsSystem* const physicsSystem_;
    int goalAmountLeft_ = 1;  // not complete before the first count
    Connection simulated_;
};
