#include "SimpleTooltipWidget.h"

#include "engine/input/input.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/records/members.h"

void SimpleTooltipWidget::Members(MemberList& m) {
    m("shown", activablePivot_, "Switched on while the tooltip is visible");
    m("scaled", scalePivot_);
    m("content", contentRoot_);
    m("scaleIn", scaleCurveIn_);
    m("scaleOut", scaleCurveOut_);
}

void SimpleTooltipWidget::Actions(ActionList& a) {
    a("Show", [this] { Show(); });
    a("Hide", [this] { Hide(); });
}

void SimpleTooltipWidget::OnUpdate() {
    const bool isTouched = input.IsAnythingPressed() && !input[PointerButton::Left].again;
    if (tooltipOpen_ && fiber_.IsTerminated() && isTouched) Hide();
}

// The second press of a double click neither closes the tooltip nor opens it again.
void SimpleTooltipWidget::Show() {
    if (input[PointerButton::Left].again) return;
    if (fiber_.IsTerminated() && !tooltipOpen_) fiber_.Start(RunShow());
}

void SimpleTooltipWidget::Hide() {
    if (tooltipOpen_) fiber_.Start(RunHide());
}

Routine SimpleTooltipWidget::RunShow() {
    Shown.Raise(*this);
    activablePivot_->SetActive(true);
    co_yield Scale(scaleCurveIn_);
    tooltipOpen_ = true;
}

Routine SimpleTooltipWidget::RunHide() {
    co_yield Scale(scaleCurveOut_);
    activablePivot_->SetActive(false);
    tooltipOpen_ = false;
}

Routine SimpleTooltipWidget::Scale(const Curve& curve) const {
    return FiberAnimation::Animate(
        0, curve, [pivot = scalePivot_](float scale) { pivot->scale = {scale, scale, scale}; });
}
