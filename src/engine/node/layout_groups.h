// Components that place the children of their node in rows, columns and grids. They skip children
// that are "free".
#pragma once
#include "foundation/records/members.h"
#include "layout.h"

// Start is left or top. ShareBefore turns these values into 0, 0.5 and 1.
NAMED_ENUM(Align, Start, Middle, End)

// The common base of rows and columns. "Along" is the axis on which the children follow each other.
class LinearLayout : public Component, public IArranger {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override { Owner().LayoutChanged(); }
    Sizes MeasureChildren(int axis) override;
    void ArrangeChildren(int axis) override;

    int Along() const { return axis_; }  // 0 for rows, 1 for columns
    float Spacing() const { return spacing_; }
    void SetSpacing(float spacing);
    const Margins& Margin() const { return margin_; }
    void SetMargin(const Margins& margin);

protected:
    explicit LinearLayout(int along) : axis_(along) {}

private:
    void ArrangeAcross(int axis);

    int axis_;
    float spacing_ = 0, shrinkableSpacing_ = 0;
    bool shrinks_ = false;
    Margins margin_;
    Align align_ = Align::Start;    // of all children together, if none of them grows
    Align across_ = Align::Middle;  // of each child with a size of its own; others fill the line
};

// From left to right.
struct Row : LinearLayout {
    Row() : LinearLayout(0) {}
};

// From top to bottom.
struct Column : LinearLayout {
    Column() : LinearLayout(1) {}
};

// Cells of one size, row after row or column after column.
class Grid : public Component, public IArranger {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override { Owner().LayoutChanged(); }
    Sizes MeasureChildren(int axis) override;
    void ArrangeChildren(int axis) override;
    bool HeightNeedsWidth() const override { return columns_ == 0; }
    bool HasFixedColumns() const { return columns_ > 0; }
    void SetColumns(int columns);
    int Rows() const;  // as many as its children need
    Vector2 CellSize() const { return cell_; }
    float Spacing() const { return spacing_; }
    void SetCellSize(Vector2 size);

private:
    int Count() const;
    int Columns() const;
    float Length(int axis, int cells) const;  // of this many cells, with the spacing between them

    int columns_ = 0;  // 0: as many as there is room for
    bool down_ = false;
    Vector2 cell_{100, 100};
    float spacing_ = 0;
    Margins margin_;
    Align align_ = Align::Start;  // of all columns together
};
