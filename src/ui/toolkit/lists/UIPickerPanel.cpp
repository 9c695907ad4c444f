#include "UIPickerPanel.h"

#include "foundation/time/clock.h"

#include <cmath>

namespace {
constexpr float movingSpeed = 0.01f;  // above this speed, the panel is moving; units per 1/60 s
constexpr float slowEnough = 10;      // below this speed, it moves to a slot
constexpr float nearEnough = 0.02f;   // below this distance, it jumps there; in widths of the panel
}  // namespace

void UIPickerPanel::Members(MemberList& m) {
    UIListPanel::Members(m);
    m("snapSpeed", snapSpeed);
    m("snapSize", snapSize, "Width of a slot");
}

int UIPickerPanel::Clamped(int index) const {
    const int slots = snapSize > 0 ? int(std::nearbyint(TotalContentSize().x / snapSize)) : 0;
    return std::min(std::max(index, 0), slots - 1);
}

void UIPickerPanel::UpdateSnapIndex() {
    if (scrollAxis == ScrollAxis::Horizontal && snapSize > 0)
        currentSnapIndex_ = Clamped(int(std::floor(-actualScrollOffset().x / snapSize)));
}

void UIPickerPanel::SetSnapIndex(int newIndex, bool animation) {
    currentSnapIndex_ = Clamped(newIndex);
    snapOffsetTarget_ = IndexToOffset();
    if (animation) return;
    SetActualScrollOffset({snapOffsetTarget_, actualScrollOffset().y});
    UpdateCellVisibility(false);
}

void UIPickerPanel::OnPress(bool isDown) {
    if (isDown && Length(speed_) > movingSpeed) {
        UpdateSnapIndex();
        snapOffsetTarget_ = IndexToOffset();
    }
    UIListPanel::OnPress(isDown);
}

void UIPickerPanel::ScrollLogic(Vector2& offset, Edge vertical, Edge horizontal) {
    const int before = currentSnapIndex_;
    UIListPanel::ScrollLogic(offset, vertical, horizontal);
    UpdateSnapIndex();
    if (std::fabs(speed_.x) < slowEnough) Snap(offset);
    if (currentSnapIndex_ != before && IndexChanged) IndexChanged(currentSnapIndex_);
}

void UIPickerPanel::Snap(Vector2& offset) {
    if (IsDragging() || speed_.x != 0) snapOffsetTarget_ = IndexToOffset();
    const bool hasSlots = currentSnapIndex_ >= 0 && snapSize > 0;
    if (IsDragging() || !hasSlots || scrollAxis != ScrollAxis::Horizontal) return;
    speed_.x = 0;
    const float way = snapOffsetTarget_ - offset.x;
    if (std::fabs(way) > nearEnough * Size().x)
        offset.x += way * std::min(frameClock.step * float(snapSpeed), 1.0f);
    else
        offset.x = snapOffsetTarget_;
}
