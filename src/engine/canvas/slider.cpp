#include "slider.h"

#include "canvas.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/records/members.h"

#include <algorithm>
#include <cmath>

void Bar::Members(MemberList& m) {
    m("fill", fill_);
    m("value", value);
}

void Bar::Show() {
    if (!fill_) return;
    const Vector2 whole = Owner().GetRectangle().Size();
    Placement placement = fill_->GetRectangle().GetPlacement();
    // In the template, the fill stretches between two equal margins. From here on it's anchored at
    // the left one.
    const bool stretched = placement.anchorLow.x != placement.anchorHigh.x;
    const float margin =
        placement.position.x - (stretched ? placement.pivot.x * placement.difference.x : 0);
    const float height = fill_->GetRectangle().Size().y, longest = whole.x - 2 * margin;
    placement.anchorLow.x = placement.anchorHigh.x = placement.pivot.x = 0;
    placement.position.x = margin;
    placement.difference.x = std::max(height, longest * std::clamp(value, 0.0f, 1.0f));
    fill_->SetActive(value > 0);
    if (placement != fill_->GetRectangle().GetPlacement()) fill_->GetRectangle().Write(placement);
}

void Slider::Members(MemberList& m) {
    m("low", low_);
    m("high", high_);
    m("value", value_);
    m("whole", onlyIntegers_, "Only whole numbers");
    m("handle", handle_);
    m("bar", bar_);
}

int Slider::HandledActions() const {
    return PointerAction::Down | PointerAction::DragBegin | PointerAction::Drag;
}

void Slider::OnPointer(const PointerEvent& event) {
    const Rect area = Owner().GetRectangle().Local();
    const float part =
        (ScreenToNode(Owner(), event.position).x - area.x) / std::max(area.width, 1.0f);
    Set(low_ + (high_ - low_) * part);
}

void Slider::Set(float value) {
    value = std::clamp(onlyIntegers_ ? roundf(value) : value, std::min(low_, high_),
                       std::max(low_, high_));
    if (value == value_) return;
    value_ = value;
    Show();
    Changed.Raise(value);
}

void Slider::Show() {
    const float part = high_ == low_ ? 0 : (value_ - low_) / (high_ - low_);
    if (bar_) bar_->value = part;
    if (!handle_) return;
    Placement placement = handle_->GetRectangle().GetPlacement();
    placement.anchorLow.x = placement.anchorHigh.x = part;
    placement.position.x = 0;
    handle_->GetRectangle().Write(placement);
}
