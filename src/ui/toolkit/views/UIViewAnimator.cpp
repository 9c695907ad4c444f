/*
 * Turns a scale curve and an alpha curve into movements that run at the same time. If a node isn't
 * set or its curve is empty, that movement is left out.
 */
#include "UIViewAnimator.h"

#include "engine/canvas/groups.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"

void UICurveAnimator::Members(MemberList& m) {
    m("scales", scaledNode_);
    m("scaleIn", scaleIn_);
    m("scaleOut", scaleOut_);
    m("fades", fadedNode_);
    m("alphaIn", alphaIn_);
    m("alphaOut", alphaOut_);
}

Routine UICurveAnimator::Play(const Curve& scale, const Curve& alpha) const {
    std::vector<Routine> all;
    // The duration is 0 because the curve's own times set the length.
    if (scaledNode_ && !scale.Empty())
        all.push_back(FiberAnimation::Animate(0, scale, [node = scaledNode_](float size) {
            if (node) node->scale = {size, size, 1};
        }));
    if (fadedNode_ && !alpha.Empty())
        all.push_back(FiberAnimation::Animate(0, alpha, [node = fadedNode_](float part) {
            if (auto* const group = node ? node->Find<CanvasGroup>() : nullptr) group->alpha = part;
        }));
    return FiberHelper::RunParallel(std::move(all));
}
