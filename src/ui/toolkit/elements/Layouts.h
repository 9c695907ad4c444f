// The ways in which elements arrange their children.
#pragma once
#include "UILayout.h"
#include "UIPivot.h"
#include "UIUtility.h"

#include <span>

// In rows that break where the next child doesn't fit, in their own order.
class UIAdvancedFlowLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    // The cursor is the corner at which the next child begins; margins are places of the sides.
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
    VAlignment verticalAlignment = VAlignment::Top;  // from the bottom, rows go up
    float horizontalSpacing = 0, vertialSpacing = 0;
    Vector2 layoutPadding;

private:
    struct Flow;
    void Place(Flow& flow, int index) const;
    void StartRow(Flow& flow, int first, float heightBefore) const;
    void FinishRow(const Flow& flow, int last) const;
};

// In rows from the top, sorted by name. Rows never become lower again, and those after the first
// begin at the very edge. It looks at a child 100 times at most.
class UIFlowLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    bool center = false, centerY = false;
    Vector2 padding;

private:
    void FinishRow(std::span<UIElement* const> row, float end, float rowHeight) const;
};

// Gives all the same size, sorted by name.
class UIGridLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    int numColums = 3;
    Vector2 maxElementSize;    // 0 sets no limit
    bool rightAlign = false;   // the first one comes last
    bool centerAlign = false;  // the last row
    bool centerCells = false;  // no larger than its cells need
    float centerCellsPadding = 0;

private:
    Vector2 GridSize(int rows) const;
};

// Below each other, sorted by name, and as wide as the layout.
class UIVerticalLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    VAlignment alignment = VAlignment::Top;
    float spacing = 0;
};

// The fill of a bar: it begins on the left, and is never narrower than high.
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

// All in the middle, as large as fits or fills, and with their own shape.
class UIAspectLayout : public UILayout {
public:
    void Members(MemberList& m) override;
    void Layout() override;

    AspectCorrection correction = AspectCorrection::Fit;
};
