// The base class of all goals. It keeps the goal's record from the level.
#pragma once
#include "IGoalsTracker.h"
#include "board/level/LevelGoals.h"

// Holds a constant copy of the goal's record and answers the questions about piece and colours
// from it. Subclasses add the counting and override the defaults where their rules differ.
class GoalLogicBase : public IGoalData {
public:
    explicit GoalLogicBase(LevelGoal assetGoal) : assetGoal_(std::move(assetGoal)) {}

    const std::string& PieceId() const override { return assetGoal_.pieceId; }
    MatchColors Colors() const override { return assetGoal_.colors; }
    bool IsCollectItemGoal() const override { return false; }
    bool HasSpecialCountingRules() const override { return false; }

    // Both must be equal, so the same piece in another colour doesn't match.
    bool IsMatch(std::string_view pieceId, MatchColors colors) const override {
        return pieceId == PieceId() && colors == Colors();
    }

protected:
    bool IsMatch(const Piece& piece) const;

private:
    const LevelGoal assetGoal_;
};
