#include "layout_groups.h"

#include <algorithm>
#include <utility>

namespace {
float LowMargin(const Margins& margin, int axis) { return axis ? margin.bottom : margin.left; }

float BothMargins(const Margins& margin, int axis) {
    return axis ? margin.bottom + margin.top : margin.left + margin.right;
}

// The share of the remaining space that comes before the children, from the left or from the top.
float ShareBefore(Align align) { return float(align) / 2; }

template <class Call> void ForEachInLayout(const Node& parent, Call call) {
    for (const auto& child : parent.RawChildren())
        if (Layout::IsInLayout(*child)) call(*child);
}
}  // namespace

// ---------------------------------------------------------------- rows and columns
void LinearLayout::Members(MemberList& m) {
    m("spacing", spacing_);
    m("spare", shrinkableSpacing_, "How much the spacing may shrink if there isn't enough room");
    m("shrinks", shrinks_, "Scales itself down if there isn't enough room");
    m("margin", margin_);
    m("align", align_);
    m("across", across_);
}

void LinearLayout::SetSpacing(float spacing) {
    if (spacing == spacing_) return;
    spacing_ = spacing;
    Owner().LayoutChanged();
}

void LinearLayout::SetMargin(const Margins& margin) {
    if (margin == margin_) return;
    margin_ = margin;
    Owner().LayoutChanged();
}

Sizes LinearLayout::MeasureChildren(int axis) {
    Sizes all;
    int count = 0;
    ForEachInLayout(Owner(), [&](Node& child) {
        const Sizes wish = Layout::MeasureNode(child, axis);
        if (axis == axis_) {
            all.minimum += wish.minimum;
            all.preferred += wish.preferred;
        } else {
            all.minimum = std::max(all.minimum, wish.minimum);
            all.preferred = std::max(all.preferred, wish.preferred);
        }
        ++count;
    });
    const float around = BothMargins(margin_, axis);
    const float gaps = axis == axis_ && count ? float(count - 1) : 0;
    return {all.minimum + around + gaps * (spacing_ - shrinkableSpacing_),
            all.preferred + around + gaps * spacing_, 0};
}

void LinearLayout::ArrangeChildren(int axis) {
    if (axis != axis_) return ArrangeAcross(axis);
    float least = 0, preferred = 0, shares = 0;
    int count = 0;
    ForEachInLayout(Owner(), [&](Node& child) {
        const Sizes wish = Layout::MeasureNode(child, axis);
        least += wish.minimum;
        preferred += wish.preferred;
        shares += wish.share;
        ++count;
    });
    if (!count) return;
    const float size = Layout::Size(Owner(), axis), gaps = float(count - 1);
    float room = size - BothMargins(margin_, axis);
    const float spacing =
        gaps ? std::clamp((room - preferred) / gaps, spacing_ - shrinkableSpacing_, spacing_) : 0;
    room -= spacing * gaps;
    const float left = std::max(0.0f, room - preferred);
    const float missing = std::max(0.0f, preferred - room);
    const float squeeze = preferred > least ? std::min(1.0f, missing / (preferred - least)) : 0;

    float at = axis ? margin_.top : margin_.left;
    if (shares == 0) at += left * ShareBefore(align_);
    if (shrinks_) {
        const float over = std::max(0.0f, least - room);
        const float scale = over > 0 ? size / (size + over) : 1;
        Owner().scale = {scale, scale, 1};
        at -= over / 2;  // because it scales about its pivot, which must be in the middle
    }
    ForEachInLayout(Owner(), [&](Node& child) {
        const Sizes wish = Layout::MeasureNode(child, axis);
        float length = wish.preferred - squeeze * (wish.preferred - wish.minimum);
        if (shares > 0) length += left * wish.share / shares;
        Layout::Put(child, axis, axis ? size - at - length : at, length);
        at += length + spacing;
    });
}

void LinearLayout::ArrangeAcross(int axis) {
    const float room = Layout::Size(Owner(), axis) - BothMargins(margin_, axis);
    const float before = axis ? 1 - ShareBefore(across_) : ShareBefore(across_);
    ForEachInLayout(Owner(), [&](Node& child) {
        const float size =
            Layout::IsStretched(child, axis) ? room : Layout::MeasureNode(child, axis).preferred;
        Layout::Put(child, axis, LowMargin(margin_, axis) + (room - size) * before, size);
    });
}

// ---------------------------------------------------------------- grids
void Grid::Members(MemberList& m) {
    m("columns", columns_);
    m("down", down_, "Fills one column after another");
    m("width", cell_.x);
    m("height", cell_.y);
    m("spacing", spacing_);
    m("margin", margin_);
    m("align", align_);
}

void Grid::SetColumns(int columns) {
    if (std::exchange(columns_, columns) != columns) Owner().LayoutChanged();
}

void Grid::SetCellSize(Vector2 size) {
    if (std::exchange(cell_, size) != size) Owner().LayoutChanged();
}

int Grid::Rows() const {
    const int columns = Columns();
    return (Count() + columns - 1) / columns;
}

int Grid::Count() const {
    int count = 0;
    ForEachInLayout(Owner(), [&](Node&) { ++count; });
    return count;
}

int Grid::Columns() const {
    if (columns_ > 0) return columns_;
    const float room = Layout::Size(Owner(), 0) - BothMargins(margin_, 0) + spacing_;
    return std::max(1, int(room / std::max(1.0f, cell_.x + spacing_)));
}

float Grid::Length(int axis, int cells) const {
    return cells ? float(cells) * (cell_[axis] + spacing_) - spacing_ : 0;
}

Sizes Grid::MeasureChildren(int axis) {
    const float margins = BothMargins(margin_, axis);
    if (axis) {
        const float height = Length(1, Rows()) + margins;
        return {height, height, 0};
    }
    const int count = Count();
    const int least = columns_ > 0 ? columns_ : std::min(count, 1);
    return {Length(0, least) + margins, Length(0, std::max(least, columns_ ? 0 : count)) + margins,
            0};
}

void Grid::ArrangeChildren(int axis) {
    const int columns = Columns(), rows = Rows();
    const float size = Layout::Size(Owner(), axis);
    float start = axis ? margin_.top : margin_.left;
    if (axis == 0)
        start += (size - BothMargins(margin_, 0) - Length(0, std::min(columns, Count()))) *
                 ShareBefore(align_);
    int index = 0;
    ForEachInLayout(Owner(), [&](Node& child) {
        const int row = down_ ? index % rows : index / columns;
        const int column = down_ ? index / rows : index % columns;
        const float at = start + float(axis ? row : column) * (cell_[axis] + spacing_);
        Layout::Put(child, axis, axis ? size - at - cell_.y : at, cell_[axis]);
        ++index;
    });
}
