// What belongs to a list of choices that scrolls.
#pragma once
#include "engine/node/layout.h"

class Grid;
class ScrollView;

// Makes room for a list: as large as its content, with a margin on both sides, as far as there is
// room in the way in which it scrolls. The content has the size of what is in it.
class SizeConstrainer final : public Component, public IMeasured {
public:
    void Members(MemberList& m) override;
    Sizes Measure(int axis) override;

private:
    Ref<Node> content_;
    float margin_ = 0;
    bool across_ = false;  // it scrolls sideways
};

// Makes the cells of a grid smaller the more rows it has, so that more of them are seen at once.
// Cells that have shrunk stay small.
class GridCellSizeAdjuster final : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { AdjustCellSize(); }
    void AdjustCellSize();

private:
    int decreaseAfterAmountOfRows_ = 3;
    float sizeMultiplier_ = 0.9f;  // for each further row
    Ref<Grid> grid_;
    Vector2 defaultCellSize_;  // none until it has been seen
};

// Two arrows that say in which way there is more, and lead there.
class ScrollArrows : public Component {
public:
    void Actions(ActionList& a) override;  // "ScrollLow", "ScrollHigh"
    void OnEndOfFrame() override;

protected:
    static constexpr float THRESHOLD = 0.01f;
    explicit ScrollArrows(int axis) : axis_(axis) {}

    Ref<ScrollView> scrollbar_;
    Ref<Node> low_, high_;  // left and right, or below and above

private:
    void Scroll(float parts) const;  // of what is seen at once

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
