// What belongs to a list of choices that scrolls.
#pragma once
#include "engine/node/layout.h"

class ScrollView;

// Makes room for a list: as wide as its content with a margin, and as high, as far as there is
// room. The content has the size of what is in it.
class SizeConstrainer final : public Component, public IMeasured {
public:
    void Members(MemberList& m) override;
    Sizes Measure(int axis) override;

private:
    Ref<Node> content_;
    float margin_ = 0;  // of the width
};

// Two arrows that say in which way there is more.
class ScrollArrows : public Component {
public:
    void OnEndOfFrame() override;

protected:
    static constexpr float THRESHOLD = 0.01f;
    explicit ScrollArrows(int axis) : axis_(axis) {}

    Ref<ScrollView> scrollbar_;
    Ref<Node> low_, high_;  // left and right, or below and above

private:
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
