// One goal on the panel: its icon, and how many pieces it still needs.
#pragma once
#include "VisualGoalPiece.h"
#include "board/goals/IGoalsTracker.h"
#include "foundation/fibers/fiber.h"

class Text;

class VisualGoalSlot : public Component {
public:
    void Members(MemberList& m) override;
    void Initialize(IGoalData& goal, VisualGoalPiece& icon);
    void UpdateGoalAmount(int amountCollected);

    bool IsMatch(std::string_view pieceId, MatchColors colors) const;
    Vector3 GetPivotPosition() const { return visualsPivot_->WorldPosition(); }
    Vector2 GetVisualPivotSize() const;

private:
    void Show(bool complete);
    void TriggerGoalCompleteAnimation();
    Routine GoalCompleteAnimation();

    Ref<Text> goalAmountLabel_;
    Ref<Node> visualsPivot_, checkmark_;
    Vector3 goalCompleteAnimationBounceOffset_;
    Curve goalCompleteAnimationBounce_, goalCompleteAnimationScale_;

    std::string pieceId_;
    MatchColors colors_{};
    int goalAmountLeft_ = 0;
    IGoalData* goal_ = nullptr;
    Connection goalStateChanged_;
    Fiber completing_;
};
