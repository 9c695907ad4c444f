// Extras for a ScrollView.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

class ScrollView;

// Keeps one row of a list visible: instead of leaving the screen, the row stops at the edge.
class VerticalLayoutStickyElement : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnEndOfFrame() override { Scroll(); }  // rows may have been added or removed

    void Initialize(Node& stickyElement);

private:
    void Scroll() const;

    Ref<ScrollView> scrollRect_;
    Ref<Node> stickyRect_;
    float paddingTop_ = 0, paddingBottom_ = 0;
    bool stickToTop_ = false, stickToBottom_ = true;
    Connection scrolled_;
};

// For things in front of or behind a list that move faster or slower than the list.
class ScrollParallax : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;

private:
    Ref<ScrollView> follow_;
    Vector2 axisMultiplier_{1, 1};  // movement for the whole scroll; 1: the content's size
    Vector2 initialPos_, initialPlace_;
    Connection scrolled_;
};

// Limits how far a list can be pulled past its ends, as a fraction of its scrolling distance.
class LimitScroll : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;

private:
    void Limit(Vector2 place) const;

    Ref<ScrollView> scrollRect_;
    Vector2 limits_;
    Connection scrolled_;
};
