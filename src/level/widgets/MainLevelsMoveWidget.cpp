/*
 * Shows added moves in two stages. Animate resets the number, sends a label to it and waits for
 * the flight, then Land shows the new total and starts a pulse. The flight belongs to whoever runs
 * the returned routine, while the pulse runs on the widget's own fiber, which OnUpdate steps.
 */
#include "MainLevelsMoveWidget.h"

#include "engine/assets/asset_loader.h"
#include "engine/canvas/text.h"
#include "engine/motion/particles.h"
#include "engine/motion/transform_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/flights/TransformMoveUtility.h"

void AnimatingAddMoves::SetMovesToAddText(int movesToAdd) {
    movesText_->Set("+" + std::to_string(movesToAdd));
}

void MainLevelsMoveWidget::Members(MemberList& m) {
    // The base binds movesText_, which is both the target of the flight and the text that pulses.
    MovesWidget::Members(m);
    m("animatingAddMovesTemplate", animatingAddMovesTemplate_);
    m("animateAddedMoveFromPivot", animateAddedMoveFromPivot_);
    m("addedMovesAnimationCurve", addedMovesAnimationCurve_);
    m("addedMovesAnimationDuration", addedMovesAnimationDuration_);
    m("bezierCurveWeight", bezierCurveWeight_);
    m("addedMovesImpactEffect", addedMovesImpactEffect_);
    m("scaleCurve", scaleCurve_);
    m("movesTextScaleCurve", movesTextScaleCurve_);
}

void MainLevelsMoveWidget::OnUpdate() {
    // The fiber is in the manual bucket, so the pulse stands still unless it's stepped here.
    if (!movesFiber_.IsTerminated()) movesFiber_.Step();
}

Routine MainLevelsMoveWidget::AnimateAddedMoves(int addedMoves, int movesBeforeAddition) {
    return Animate(*this, addedMoves, movesBeforeAddition);
}

// Static, with a Ref held by the routine, so that it can check after the flight whether the widget
// still exists.
Routine MainLevelsMoveWidget::Animate(Ref<MainLevelsMoveWidget> widget, int added, int before) {
    // Goes back to the old number, even if MovesChanged has already shown the new one. With 3
    // moves and 5 added, the player sees 3, then "+5" in flight, then 8.
    widget->Show(before);
    const Ref<Node> label = widget->CreateAddedMovesLabel(added);
    co_yield widget->Fly(label);
    // The label or the widget may have been destroyed during the flight, so each is checked on its
    // own.
    if (label) label->Destroy();
    if (widget) widget->Land(before + added);
}

Ref<Node> MainLevelsMoveWidget::CreateAddedMovesLabel(int addedMoves) {
    auto& label =
        Assets::Create<AnimatingAddMoves>(animatingAddMovesTemplate_, *animateAddedMoveFromPivot_);
    label.Owner().SetLayerRecursively(Owner().layer);
    label.SetMovesToAddText(addedMoves);
    return label.Owner();
}

// Start and end are taken when this is called, so the path doesn't follow later movements of the
// number. Both animations get the same duration, so the label stops scaling as it arrives.
Routine MainLevelsMoveWidget::Fly(const Ref<Node>& label) const {
    QuadraticMidPointBezier bow;
    bow.animationCurve = addedMovesAnimationCurve_;
    bow.startPoint = animateAddedMoveFromPivot_->WorldPosition();
    bow.endPoint = movesText_->Owner().WorldPosition();
    // Comes after both end points are set, since the bend depends on them.
    bow.SetIntermediateMidPoint(bezierCurveWeight_);
    return FiberHelper::RunParallel(
        {TransformMoveUtility::MoveOnQuadraticBezierCurve(label, bow, addedMovesAnimationDuration_),
         FiberAnimation::LocalScaleAnimation(label, scaleCurve_, addedMovesAnimationDuration_)});
}

void MainLevelsMoveWidget::Land(int moves) {
    constexpr float popSeconds = 1;
    Show(moves);
    // Runs on its own fiber, so the routine of Animate can end without waiting for the pulse.
    movesFiber_.Start(
        FiberAnimation::LocalScaleAnimation(Pivot(), movesTextScaleCurve_, popSeconds));
    if (addedMovesImpactEffect_) addedMovesImpactEffect_->Owner().Call("Play");  // also its sound
}
