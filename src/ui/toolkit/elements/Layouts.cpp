/*
 * Arranges the children of an element by setting their positions and, in some layouts, their
 * sizes. A position is the middle of a child, measured from the middle of the parent, and y grows
 * upwards. The layouts that wrap place children from a corner first and shift them afterwards,
 * because the width of a row is known only at its end. UIElement::DoLayout() calls Layout(), so a
 * changed member shows only after the next layout.
 */
#include "Layouts.h"

#include <span>

// ---------------------------------------------------------------- rows that wrap
void UIAdvancedFlowLayout::Members(MemberList& m) {
    m("horizontalAlignment", horizontalAlignment);
    m("verticalAlignment", verticalAlignment);
    m("horizontalSpacing", horizontalSpacing);
    m("vertialSpacing", vertialSpacing);
    m("layoutPadding", layoutPadding);
}

// Centred content starts at the left or top too. CenterRow() and CenterLayout() shift it once its
// extent is known.
Vector2 UIAdvancedFlowLayout::CalculateStartingCursor(const Margins& margins) const {
    Vector2 cursor;
    if (horizontalAlignment == Alignment::Left || horizontalAlignment == Alignment::Center)
        cursor.x = margins.left;
    if (horizontalAlignment == Alignment::Right) cursor.x = margins.right;
    if (verticalAlignment == VAlignment::Top || verticalAlignment == VAlignment::Center)
        cursor.y = margins.top;
    if (verticalAlignment == VAlignment::Bottom) cursor.y = margins.bottom;
    return cursor;
}

// The cursor is a corner, but a position is a middle. From the left and top, a 40 by 20 child at
// cursor -90, 40 lands at -70, 30.
void UIAdvancedFlowLayout::MoveChildToCursor(UIElement& child, Vector2 cursor) const {
    const Vector2 half = child.Size() / 2;
    child.SetLocalPosition(
        {cursor.x + (horizontalAlignment == Alignment::Right ? -half.x : half.x),
         cursor.y + (verticalAlignment == VAlignment::Bottom ? half.y : -half.y)});
}

// A child that ends exactly at the margin still fits: with a right margin of 90, a cursor at 50
// takes a width of 40.
bool UIAdvancedFlowLayout::WillOverflow(Vector2 cursor, Vector2 childSize,
                                        const Margins& margins) const {
    return horizontalAlignment == Alignment::Right ? cursor.x - childSize.x < margins.left
                                                   : margins.right < cursor.x + childSize.x;
}

void UIAdvancedFlowLayout::MoveCursorToNextRow(Vector2& cursor, const Margins& margins,
                                               float rowHeight) const {
    const float way = vertialSpacing + rowHeight;
    cursor.x = horizontalAlignment == Alignment::Right ? margins.right : margins.left;
    cursor.y += verticalAlignment == VAlignment::Bottom ? way : -way;
}

void UIAdvancedFlowLayout::MoveCursorToNextCol(Vector2& cursor, Vector2 childSize) const {
    const float way = horizontalSpacing + childSize.x;
    cursor.x += horizontalAlignment == Alignment::Right ? -way : way;
}

static void Move(UIElement& child, Vector2 way) {
    child.SetLocalPosition(child.LocalPosition() + way);
}

void UIAdvancedFlowLayout::CenterRow(const Children& children, int startIndex, float rowWidth,
                                     float layoutWidth, int lastIndex) {
    for (int i = startIndex; i <= lastIndex; ++i)
        Move(*children[std::size_t(i)], {(layoutWidth - rowWidth) / 2, 0});
}

// The rows were placed from the top, so half of the free height moves them down. Content that is
// too high moves up and sticks out equally at both ends.
void UIAdvancedFlowLayout::CenterLayout(const Children& children, float contentHeight,
                                        float layoutHeight) {
    for (UIElement* const child : children) Move(*child, {0, -(layoutHeight - contentHeight) / 2});
}

// The state while children are being placed.
struct UIAdvancedFlowLayout::Flow {
    const Children children;
    const Vector2 size, innerSize;  // of the layout, with and without its padding
    const Margins margins;
    Vector2 cursor{};
    // rowWidth includes the spacing after the last child, which FinishRow() takes off again.
    // contentHeight covers only finished rows, each with its spacing, so the height of the current
    // row must still be added.
    float rowWidth = 0, rowHeight = 0, contentHeight = 0;
    int rowStart = 0;
};

// Resets rowStart and rowWidth, so a row that is to be centred has to go through FinishRow()
// first.
void UIAdvancedFlowLayout::StartRow(Flow& flow, int first, float heightBefore) const {
    MoveCursorToNextRow(flow.cursor, flow.margins, heightBefore);
    flow.contentHeight += vertialSpacing + heightBefore;
    flow.rowWidth = flow.rowHeight = 0;
    flow.rowStart = first;
}

void UIAdvancedFlowLayout::FinishRow(const Flow& flow, int last) const {
    if (horizontalAlignment == Alignment::Center)
        CenterRow(flow.children, flow.rowStart, flow.rowWidth - horizontalSpacing, flow.innerSize.x,
                  last);
}

void UIAdvancedFlowLayout::Place(Flow& flow, int index) const {
    UIElement& child = *flow.children[std::size_t(index)];
    const Vector2 size = child.Size();
    // A child wider than the whole layout wouldn't fit into the next row either. At the start of a
    // row it's therefore placed without wrapping, which would only leave an empty row.
    const bool isWiderThanAll = flow.rowWidth == 0 && size.x > flow.size.x;
    if (!isWiderThanAll && WillOverflow(flow.cursor, size, flow.margins)) {
        FinishRow(flow, index - 1);
        StartRow(flow, index, flow.rowHeight);
    }
    MoveChildToCursor(child, flow.cursor);
    // The next row may start past the last child. The final FinishRow() then has nothing to move.
    if (isWiderThanAll) return StartRow(flow, index + 1, size.y);  // it gets a row of its own
    MoveCursorToNextCol(flow.cursor, size);
    flow.rowWidth += size.x + horizontalSpacing;
    flow.rowHeight = std::max(flow.rowHeight, size.y);
}

void UIAdvancedFlowLayout::Layout() {
    const Vector2 size = OwnSize(), inside = size - 2 * layoutPadding, half = inside / 2;
    Flow flow{
        GetChildElements(QueryFlags::NoDisabled), size, inside, {-half.x, half.y, half.x, -half.y}};
    const int count = int(flow.children.size());
    flow.cursor = CalculateStartingCursor(flow.margins);
    for (int i = 0; i < count; ++i) Place(flow, i);
    FinishRow(flow, count - 1);
    // Rows of 20 and 30 with a spacing of 5 give a contentHeight of 25 and a rowHeight of 30, so
    // 55 in all.
    if (verticalAlignment == VAlignment::Center)
        CenterLayout(flow.children, flow.contentHeight + flow.rowHeight, inside.y);
}

// ---------------------------------------------------------------- rows by name
void UIFlowLayout::Members(MemberList& m) {
    m("center", center);
    m("centerY", centerY);
    m("padding", padding);
}

void UIFlowLayout::Layout() {
    constexpr int maxSteps = 100;
    const auto children = GetChildElements(QueryFlags::Both);
    const Vector2 half = OwnSize() / 2;
    const float start = padding.x - half.x;
    float x = start, rowY = half.y, rowHeight = 0;
    std::size_t rowStart = 0, i = 0;
    // A step that wraps doesn't advance i, because the same child is tried again in the new row.
    // The limit bounds such repeats.
    for (int step = 0; step < maxSteps && i < children.size(); ++step) {
        UIElement& child = *children[i];
        const Vector2 size = child.Size();
        const bool wraps = x != start && x + size.x > half.x;
        if (!wraps) {
            child.SetLocalPosition({x + size.x / 2, rowY - size.y / 2});
            rowHeight = std::max(rowHeight, size.y);
            x += size.x + padding.x;
        }
        // After a wrap, the span also holds child i, which isn't in this row. Placing it in the
        // next row overwrites the move made here.
        if (wraps || i + 1 == children.size())
            FinishRow(std::span(children).subspan(rowStart, i + 1 - rowStart), x, rowHeight);
        if (wraps) {
            rowY -= rowHeight + padding.y;
            x = -half.x;
            rowStart = i;
        } else
            ++i;
    }
}

// The end of a row includes the padding after its last child. In a width of 200, a row that ends
// at 60 has 40 left and moves by 20. For centerY, the first term centres the row and the second
// the child within it: in a height of 100, a child of 20 in a first row of 40 moves from 40 by -30
// - 10 to 0.
void UIFlowLayout::FinishRow(std::span<UIElement* const> row, float end, float rowHeight) const {
    const Vector2 size = OwnSize();
    for (UIElement* const child : row)
        Move(*child, {center ? (size.x / 2 - end) / 2 : 0,
                      centerY ? -(size.y - rowHeight) / 2 + (child->Size().y - rowHeight) / 2 : 0});
}

// ---------------------------------------------------------------- grid
void UIGridLayout::Members(MemberList& m) {
    m("numColums", numColums);
    m("maxElementSize", maxElementSize);
    m("rightAlign", rightAlign);
    m("centerAlign", centerAlign);
    m("centerCells", centerCells);
    m("centerCellsPadding", centerCellsPadding);
}

// With centerCells but without maxElementSize, a cell is at most as wide as a row is high, and as
// high as a column is wide.
Vector2 UIGridLayout::GridSize(int rows) const {
    const Vector2 size = OwnSize();
    if (!centerCells) return size;
    const Vector2 count{float(numColums), float(rows)};
    const Vector2 cell{maxElementSize.x > 0 ? maxElementSize.x : size.y / count.y,
                       maxElementSize.y > 0 ? maxElementSize.y : size.x / count.x};
    // Padding counts only between cells: 3 columns with a maxElementSize.x of 50 and a padding of
    // 10 need 170. Layout() divides that evenly, so the children are about 56.7 apart.
    return {std::min(size.x, centerCellsPadding * (count.x - 1) + cell.x * count.x),
            std::min(size.y, centerCellsPadding * (count.y - 1) + cell.y * count.y)};
}

void UIGridLayout::Layout() {
    const auto children = GetChildElements(QueryFlags::Both);
    const int count = int(children.size());
    numColums = std::max(numColums, 1);
    // Rounds up: 7 children in 3 columns need 6 / 3 + 1 = 3 rows, so 9 cells. An empty grid still
    // gets one row, because the height is divided by rows.
    const int rows = std::max((count - 1) / numColums + 1, 1), cells = rows * numColums;
    const Vector2 grid = GridSize(rows), cell{grid.x / float(numColums), grid.y / float(rows)};
    // Counts from the middle of the grid: with 3 columns and 2 rows, cell 4 is in the middle
    // column and half a cell below the centre.
    const auto placeOf = [&](int i) {  // calculated when needed, because most cells may be empty
        return Vector2{float(i % numColums) - float(numColums - 1) / 2,
                       float(rows - 1) / 2 - float(i / numColums)} *
               cell;
    };
    const auto limited = [](float length, float most) {
        return most > 0 ? std::min(length, most) : length;
    };
    for (int i = 0; i < count; ++i) {
        Vector2 place = placeOf(rightAlign ? cells - 1 - i : i);
        // Shifts the last row by half of its empty cells. With 7 children in 9 cells, 2 are empty,
        // so the last child moves one cell to the right, into the middle column.
        if (!rightAlign && centerAlign && i >= numColums * (rows - 1))
            place.x += cell.x * float(cells - count) / 2;
        children[std::size_t(i)]->SetSize(
            {limited(cell.x, maxElementSize.x), limited(cell.y, maxElementSize.y)});
        children[std::size_t(i)]->SetLocalPosition(place);
    }
}

// ---------------------------------------------------------------- column
void UIVerticalLayout::Members(MemberList& m) {
    m("alignment", alignment);
    m("spacing", spacing);
}

void UIVerticalLayout::Layout() {
    constexpr std::size_t mostPlaced = 100;
    const auto children = GetChildElements(QueryFlags::Both);
    const Vector2 size = OwnSize();
    float used = 0;
    for (std::size_t i = 0; i < std::min(children.size(), mostPlaced); ++i) {
        const float height = children[i]->Size().y;
        if (i) used += spacing;
        children[i]->SetLocalPosition({0, size.y / 2 - used - height / 2});
        used += height;
    }
    // The column was placed from the top. With 60 used of a height of 100, Bottom moves it by -40
    // and Center by -20.
    const float lower = alignment == VAlignment::Bottom   ? used - size.y
                        : alignment == VAlignment::Center ? (used - size.y) / 2
                                                          : 0;
    for (UIElement* const child : children) {
        Move(*child, {0, lower});
        child->SetSizeAndDoLayout({size.x, child->Size().y});
    }
}

// ---------------------------------------------------------------- bars
void UIBarLayout::Members(MemberList& m) { m("value", value_); }

void UIBarLayout::SetValue(float value) {
    value_ = std::clamp(value, 0.0f, 1.0f);
    if (UIElement* const element = UIElementExtensions::GetElement(*this))
        element->MarkNeedsLayout();
}

void UIBarLayout::Layout() {
    const Vector2 size = OwnSize();
    // A bar of 100 by 10 at 0.05 gets a fill of 10 instead of 5. Its middle is then at -45, which
    // keeps its left side at -50.
    const float width = std::max(size.x * value_, size.y);
    for (UIElement* const fill : GetChildElements(QueryFlags::None)) {
        // At 0 the fill has to be hidden, because the minimum width would still show it.
        fill->Owner().SetActive(value_ > 0);
        fill->SetSize({width, size.y});
        fill->SetLocalPosition({(width - size.x) / 2, 0});
    }
}

// ---------------------------------------------------------------- aspect ratio
void UIAspectLayout::Members(MemberList& m) { m("correction", correction); }

void UIAspectLayout::Layout() {
    const Vector2 size = OwnSize();
    for (UIElement* const child : GetChildElements(QueryFlags::None)) {
        // The aspect comes from the child's size before this call overwrites it, so each layout
        // continues from the result of the last one.
        child->SetSize(UIUtility::CorrectSizeToAspect(size, Aspect(child->Size()), correction));
        child->SetLocalPosition({});
    }
}
