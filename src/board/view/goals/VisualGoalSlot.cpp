#include "VisualGoalSlot.h"

#include "engine/canvas/text.h"
#include "engine/motion/particles.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/views/masks/ITutorialHighlightElement.h"

void VisualGoalSlot::Members(MemberList& m) {
    m("goalAmountLabel", goalAmountLabel_);
    m("visualsPivot", visualsPivot_);
    m("checkmark", checkmark_);
    m("goalCompleteAnimationBouncePivot", goalCompleteAnimationBouncePivot_);
    m("goalCompleteAnimationScalePivot", goalCompleteAnimationScalePivot_);
    m("goalCompleteAnimationBounceOffset", goalCompleteAnimationBounceOffset_);
    m("goalCompleteAnimationBounce", goalCompleteAnimationBounce_);
    m("goalCompleteAnimationScale", goalCompleteAnimationScale_);
    m("goalCompleteParticles", goalCompleteParticles_);
    m("tutorialHighlight", tutorialHighlight_);
}

void VisualGoalSlot::Initialize(IGoalData& goal, VisualGoalPiece& icon) {
    goal_ = &goal;
    pieceId_ = goal.PieceId();
    colors_ = goal.Colors();
    goalAmountLeft_ = goal.GoalAmountLeft();
    countsUp_ = goal.IsCollectItemGoal() && !goal.HasSpecialCountingRules();
    if (auto* const highlight =
            tutorialHighlight_ ? tutorialHighlight_->Find<ITutorialHighlightElement>() : nullptr)
        highlight->SetElementID("Goal" + pieceId_);

    Node& shown = icon.Owner();
    shown.SetParent(*visualsPivot_);
    shown.SetLayerRecursively(Owner().layer);
    shown.position = {};
    shown.scale = {1, 1, 1};
    shown.GetRectangle().Write({});  // fills its parent

    goalStateChanged_ = goal.GoalStateChanged.Connect([this] { UpdateGoalAmount(0, false); });
    UpdateGoalAmount(0, false);
}

bool VisualGoalSlot::IsMatch(std::string_view pieceId, MatchColors colors) const {
    return pieceId == pieceId_ && colors == colors_;
}

Vector2 VisualGoalSlot::GetVisualPivotSize() const { return visualsPivot_->GetRectangle().Size(); }

// ---------------------------------------------------------------- counting
void VisualGoalSlot::UpdateGoalAmount(int amountCollected, bool hadPieceAnimateToGoal) {
    Count(amountCollected);
    for (auto* const extension : Owner().FindAllBelow<VisualGoalSlotExtension>())
        extension->OnGoalAmountUpdated(goalAmountLeft_, hadPieceAnimateToGoal);
}

// There are three kinds of goals. Normal ones count the pieces that have landed here, because the
// rules count a piece before it has flown here. The others show the number from the rules.
void VisualGoalSlot::Count(int amountCollected) {
    if (countsUp_) {
        goalAmountLeft_ += amountCollected;
        return ShowAmount(goal_->GoalAmountLeft());
    }
    const bool special = goal_->HasSpecialCountingRules();
    goalAmountLeft_ = special ? goal_->GoalAmountLeft() : goalAmountLeft_ - amountCollected;
    if (goalAmountLeft_ > 0) return ShowAmount(goalAmountLeft_);
    const bool complete = goal_->IsGoalComplete();
    checkmark_->SetActive(complete);
    goalAmountLabel_->Owner().SetActive(false);
    if (complete && (special || amountCollected)) TriggerGoalCompleteAnimation();
}

void VisualGoalSlot::ShowAmount(int amount) {
    checkmark_->SetActive(false);
    goalAmountLabel_->Owner().SetActive(true);
    goalAmountLabel_->Set(std::to_string(amount));
}

// ---------------------------------------------------------------- movements
void VisualGoalSlot::TriggerGoalCompleteAnimation() {
    if (goalCompleteAnimationBouncePivot_) goalCompleteAnimationBouncePivot_->SetActive(true);
    if (completing_.IsTerminated()) completing_.Start(GoalCompleteAnimation());
}

Routine VisualGoalSlot::GoalCompleteAnimation() {
    if (goalCompleteParticles_) goalCompleteParticles_->Play();
    std::vector<Routine> all;
    if (const Ref<Node> pivot = goalCompleteAnimationBouncePivot_)
        all.push_back(
            FiberAnimation::Animate(0, goalCompleteAnimationBounce_,
                                    [pivot, place = pivot->position,
                                     offset = goalCompleteAnimationBounceOffset_](float part) {
                                        if (pivot) pivot->position = place + offset * part;
                                    }));
    if (const Ref<Node> pivot = goalCompleteAnimationScalePivot_)
        all.push_back(FiberAnimation::Animate(0, goalCompleteAnimationScale_,
                                              [pivot, scale = pivot->scale](float part) {
                                                  if (pivot) pivot->scale = scale * part;
                                              }));
    co_yield FiberHelper::RunParallel(std::move(all));
}

void VisualGoalLandingBounce::Members(MemberList& m) {
    m("pivot", pivot_);
    m("scaleCurve", scaleCurve_);
}

void VisualGoalLandingBounce::OnGoalAmountUpdated(int, bool hadPieceAnimateToGoal) {
    if (hadPieceAnimateToGoal)
        bouncing_.Start(FiberAnimation::Animate(0, scaleCurve_, [pivot = pivot_](float size) {
            if (pivot) pivot->scale = {size, size, 1};
        }));
}
