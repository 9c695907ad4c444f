// Components for lists of choices that scroll.
#pragma once
#include "engine/node/layout.h"

class Grid;
class ScrollView;

// Gives a list the size of its content, plus a margin across the direction in which it scrolls.
// Along that direction it shrinks if there is too little room. The content must have the size of
// its children.
class SizeConstrainer final : public Component, public IMeasured {
public:
    void Members(MemberList& m) override;
    Sizes Measure(int axis) override;

private:
    Ref<Node> content_;
    float margin_ = 0;
    bool across_ = false;  // it scrolls sideways
};

// Shrinks the cells of a grid if it has many rows, so that more of them are visible at once. If
// there are few rows again, the cells stay small.
class GridCellSizeAdjuster final : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { AdjustCellSize(); }
    void AdjustCellSize();

private:
    int decreaseAfterAmountOfRows_ = 3;
    float sizeMultiplier_ = 0.9f;  // applied for each additional row
    Ref<Grid> grid_;
    Vector2 defaultCellSize_;  // zero until the first adjustment
};

// Two arrows that show in which directions the list continues, and scroll it that way.
class ScrollArrows : public Component {
public:
    void Actions(ActionList& a) override;  // "ScrollLow", "ScrollHigh"
    void OnEndOfFrame() override;

protected:
    static constexpr float THRESHOLD = 0.01f;
    explicit ScrollArrows(int axis) : axis_(axis) {}

    Ref<ScrollView> scrollbar_;
    Ref<Node> lowArrow_, highArrow_;  // left and right, or bottom and top

private:
    void Scroll(float parts) const;  // in fractions of the visible length

    const int axis_;
};

class ScrollBarArrows final : public ScrollArrows {
public:
    ScrollBarArrows() : ScrollArrows(1) {}
    void Members(MemberList& m) override;
};

class HorizontalScrollBarArrows final : public ScrollArrows {
public:
    HorizontalScrollBarArrows() : ScrollArrows(0) {}
    void Members(MemberList& m) override;
};
