// What may go along with a ScrollView.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/values/vector.h"

class ScrollView;

// Keeps one row of a list in sight, at the edge behind which it would vanish.
class VerticalLayoutStickyElement : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnEndOfFrame() override { Scroll(); }  // rows may have come or gone

    void Initialize(Node& stickyElement);

private:
    void Scroll() const;

    Ref<ScrollView> scrollRect_;
    Ref<Node> stickyRect_;
    float paddingTop_ = 0, paddingBottom_ = 0;
    bool stickToTop_ = false, stickToBottom_ = true;
    Connection scrolled_;
};

// Lies behind or before a list and moves faster or slower than it.
class ScrollParallax : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;

private:
    Ref<ScrollView> follow_;
    Vector2 axisMultiplier_{1, 1};  // lengths of the content for its whole way
    Vector2 initialPos_, initialPlace_;
    Connection scrolled_;
};

// How far a list can be pulled past its ends, in parts of its way.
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
