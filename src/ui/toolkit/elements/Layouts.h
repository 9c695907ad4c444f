// The toolkit's layouts, which arrange the children of an element.
#pragma once
#include "UILayout.h"
#include "UIPivot.h"
#include "UIUtility.h"

#include <span>

// Rows that wrap when the next child doesn't fit. The children keep their order.
class UIAdvancedFlowLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    // The cursor is the corner where the next child starts. The margins are the positions of the
    // four sides, not distances.
    Vector2 CalculateStartingCursor(const Margins& margins) const;
    void MoveChildToCursor(UIElement& child, Vector2 cursor) const;
    bool WillOverflow(Vector2 cursor, Vector2 childSize, const Margins& margins) const;
    void MoveCursorToNextRow(Vector2& cursor, const Margins& margins, float rowHeight) const;
    void MoveCursorToNextCol(Vector2& cursor, Vector2 childSize) const;

    using Children = std::vector<UIElement*>;
    static void CenterRow(const Children& children, int startIndex, float rowWidth,
                          float layoutWidth, int lastIndex);
    static void CenterLayout(const Children& children, float contentHeight, float layoutHeight);

    Alignment horizontalAlignment = Alignment::Left;
    VAlignment verticalAlignment = VAlignment::Top;  // with Bottom, rows are added upwards
    float horizontalSpacing = 0, vertialSpacing = 0;
    Vector2 layoutPadding;

private:
    struct Flow;
    void Place(Flow& flow, int index) const;
    void StartRow(Flow& flow, int first, float heightBefore) const;
    void FinishRow(const Flow& flow, int last) const;
};

// Arranges the children in rows, by name, from the top. Each row is at least as high as the one
// above, and only the first starts with padding. Gives up after 100 steps; each child and each new
// row takes one.
class UIFlowLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    bool center = false, centerY = false;
    Vector2 padding;

private:
    void FinishRow(std::span<UIElement* const> row, float end, float rowHeight) const;
};

// A grid of equal cells, filled in the order of the names.
class UIGridLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    int numColums = 3;
    Vector2 maxElementSize;    // 0: no limit
    bool rightAlign = false;   // fills the cells from last to first
    bool centerAlign = false;  // centres the last row, unless rightAlign is set
    bool centerCells = false;  // makes the grid no larger than its cells need
    float centerCellsPadding = 0;

private:
    Vector2 GridSize(int rows) const;
};

// One column, sorted by name. Only places the first 100 children, but gives all of them the width
// of the layout.
class UIVerticalLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    VAlignment alignment = VAlignment::Top;
    float spacing = 0;
};

// Resizes the fill of a bar. It starts at the left, and is at least as wide as it's high.
class UIBarLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override { SetValue(value_); }
    void Layout() override;

    float Value() const { return value_; }
    void SetValue(float value);  // from 0 to 1

private:
    float value_ = 0;
};

// Centres all children, and resizes them to fit into the layout or to fill it. They keep their
// aspect ratio.
class UIAspectLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    AspectCorrection correction = AspectCorrection::Fit;
};
