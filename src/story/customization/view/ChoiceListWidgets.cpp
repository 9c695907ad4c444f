#include "ChoiceListWidgets.h"

#include "engine/canvas/scroll_view.h"
#include "engine/node/layout_groups.h"
#include "foundation/records/members.h"

#include <cmath>

void SizeConstrainer::Members(MemberList& m) {
    m("content", content_);
    m("margin", margin_);
    m("across", across_);
}

Sizes SizeConstrainer::Measure(int axis) {
    const float size = Layout::MeasureNode(*content_, axis).preferred;
    if (axis == (across_ ? 0 : 1)) return {0, size, 0};
    return {size + margin_, size + margin_, 0};
}

void GridCellSizeAdjuster::Members(MemberList& m) {
    m("decreaseAfterAmountOfRows", decreaseAfterAmountOfRows_);
    m("sizeMultiplier", sizeMultiplier_);
    m("grid", grid_);
}

void GridCellSizeAdjuster::AdjustCellSize() {
    if (!grid_->HasFixedColumns()) return;
    if (defaultCellSize_ == Vector2()) defaultCellSize_ = grid_->CellSize();
    const int tooMany = grid_->Rows() - decreaseAfterAmountOfRows_;
    if (tooMany > 0)
        grid_->SetCellSize(defaultCellSize_ * std::pow(sizeMultiplier_, float(tooMany)));
}

void ScrollArrows::Actions(ActionList& a) {
    constexpr float parts = 0.75f;
    a("ScrollLow", [this] { Scroll(parts); });
    a("ScrollHigh", [this] { Scroll(-parts); });
}

void ScrollArrows::Scroll(float parts) const {
    Vector2 way;
    way[axis_] = scrollbar_->Owner().GetRectangle().Size()[axis_] * parts;
    scrollbar_->Push(way);
}

void ScrollArrows::OnEndOfFrame() {
    const float content = scrollbar_->Content().GetRectangle().Size()[axis_];
    const bool isAllSeen = content <= scrollbar_->Owner().GetRectangle().Size()[axis_];
    const float place = scrollbar_->ScrollPosition()[axis_];
    lowArrow_->SetActive(!isAllSeen && place > THRESHOLD);
    highArrow_->SetActive(!isAllSeen && place < 1 - THRESHOLD);
}

void ScrollBarArrows::Members(MemberList& m) {
    m("scrollbar", scrollbar_);
    m("topArrow", highArrow_);
    m("bottomArrow", lowArrow_);
}

void HorizontalScrollBarArrows::Members(MemberList& m) {
    m("scrollbar", scrollbar_);
    m("leftArrow", lowArrow_);
    m("rightArrow", highArrow_);
}
