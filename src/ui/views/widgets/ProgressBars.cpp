#include "ProgressBars.h"

#include "engine/canvas/groups.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- a bar
void ShowPartOfBar(Clip& bar, float reached) {
    const float width = bar.Owner().GetRectangle().Size().x;
    bar.margins = {.right = width - reached * width};
}

void ProgressBarWidget::Members(MemberList& m) {
    m("clip", progressBarMask_);
    m("label", progressLabel_);
    m("duration", duration_);
    m("curve", animationCurve_);
}

void ProgressBarWidget::OnEndOfFrame() { ShowPartOfBar(*progressBarMask_, part_); }

static float PartOf(int value, int total) { return float(value) / float(std::max(total, 1)); }

void ProgressBarWidget::SetProgress(int value, int total) {
    Show(PartOf(value, total), value, total);
}

void ProgressBarWidget::Show(float part, int value, int total) {
    part_ = part;
    ShowPartOfBar(*progressBarMask_, part_);
    if (progressLabel_) progressLabel_->Set(Format("{0}/{1}", value, total));
}

Routine ProgressBarWidget::AnimateProgressBarValue(int fromValue, int toValue, int total) {
    return FiberHelper::RunWhile(Animate(*this, fromValue, toValue, total),
                                 [bar = Ref(*this)] { return bool(bar); });
}

Routine ProgressBarWidget::Animate(Ref<ProgressBarWidget> bar, int from, int to, int total) {
    const float start = PartOf(from, total), end = PartOf(to, total);
    for (float time = 0; time < bar->duration_; time += frameClock.step) {
        const float way =
            bar->animationCurve_.EasedAt(std::clamp(time / bar->duration_, 0.0f, 1.0f));
        const float value = LerpNoClamp(float(from), float(to), std::clamp(way, 0.0f, 1.0f));
        bar->Show(LerpNoClamp(start, end, way), int(floorf(value)), total);
        co_yield NextStep;
    }
    bar->SetProgress(to, total);
}

// ---------------------------------------------------------------- a ring
void RadialProgressBar::Members(MemberList& m) {
    m("image", image_, "Needs fill: \"circle\"");
    m("least", minFillAmount_, "How much is filled at a progress of 0");
    m("most", maxFillAmount_);
}

void RadialProgressBar::SetFill(float range) {
    currentFill_ = range;
    image_->amount = LerpNoClamp(minFillAmount_, maxFillAmount_, range);
}

Routine RadialProgressBar::AnimateProgress(float startRange, float endRange) {
    constexpr float seconds = 0.75f;
    return FiberAnimation::Animate(seconds, [=, bar = Ref(*this)](float part) {
        if (bar) bar->SetFill(LerpNoClamp(startRange, endRange, part));
    });
}
