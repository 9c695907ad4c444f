#include "WidgetProgressBar.h"

#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void WidgetProgressBar::Members(MemberList& m) {
    m("bar", bar_);
    m("clip", rectMask2D_);
    m("animate", animateProgress);
    m("progress", progress_, "From 0 to 1");
    m("visible", visibleProgress_, "Where an animated bar starts");
}

void WidgetProgressBar::SetProgress(float progress) {
    progress_ = progress;
    if (!animateProgress) visibleProgress_ = progress;
}

// Moves faster the further it has to go. When the bar is full, it jumps most of the way, so that
// nobody has to wait for it.
void WidgetProgressBar::OnUpdate() {
    constexpr float leapWhenFull = 0.9f, nearEnough = 0.001f, pull = 15, slowest = 2;
    if (!animateProgress) visibleProgress_ = progress_;
    if (visibleProgress_ == progress_) return;
    if (progress_ >= 1) visibleProgress_ += (progress_ - visibleProgress_) * leapWhenFull;
    const float way = progress_ - visibleProgress_, distance = fabsf(way);
    const float step = way * std::max(pull * distance, slowest) * frameClock.step;
    visibleProgress_ =
        distance < nearEnough || fabsf(step) > distance ? progress_ : visibleProgress_ + step;
}

void WidgetProgressBar::RefreshVisuals() {
    if (bar_) bar_->value = visibleProgress_;
    if (!rectMask2D_) return;
    const float width = rectMask2D_->Owner().GetRectangle().Size().x;
    rectMask2D_->margins.right = width * (1 - visibleProgress_);
}
