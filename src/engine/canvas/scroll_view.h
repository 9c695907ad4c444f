// Scrolls content that is larger than its viewport (the node around it), by dragging, with the
// wheel or from code.
//
// The content's own "place" sets where it starts, and which edge stays put when it grows: use
// "top: 0" for a list, "bottom: 0" for a chat. A finger can pull it a little past its ends, and it
// springs back. Content that fits completely stays at the top, or at the left if it scrolls
// sideways. If nothing is hidden, drags go to the scroll views around this one.
#pragma once
#include "engine/node/node.h"
#include "foundation/values/rect.h"
#include "pointer.h"

class ScrollView : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    int HandledActions() const override;
    void OnPointer(const PointerEvent& event) override;
    bool CanMoveAlong(Vector2 way) const override;

    Node& Content() const { return *content_; }
    bool Scrolls(int axis) const { return axis ? scrollsDown_ : scrollsAcross_; }

    // From 0 to 1 on both axes; 0 is the left or lower end. Content that fits completely is at
    // {0, 1}. Values below 0 or above 1 are past an end, from which the content springs back.
    Vector2 ScrollPosition() const;
    void SetScrollPosition(Vector2 place);
    void Show(const Node& child);  // scrolls no further than needed
    void Push(Vector2 way);        // glides on by this distance, as after a flick
    void Stop() { velocity_ = wheelDistance_ = {}; }
    // In units a second. During a drag, this is the finger's speed.
    Vector2 Velocity() const { return velocity_; }

    Event<Vector2> Moved;  // with the new position; even if only the content's size changed
    Event<> DragBegan, DragEnded;

private:
    Vector2 ViewportSize() const;
    Rect ContentInViewport() const;
    Vector2 Hidden() const;                   // how much larger the content is than the viewport
    Vector2 Shift() const;                    // of the content, from the upper left of the viewport
    Vector2 ClampShift(Vector2 shift) const;  // limited to the ends
    void DragContent(Vector2 way);
    void GoTo(Vector2 shift);  // limited to the ends
    void MoveTo(Vector2 shift);
    void MeasureFingerSpeed();

    Ref<Node> content_;
    bool scrollsAcross_ = false, scrollsDown_ = true;

    bool held_ = false;
    float heldFor_ = 0;
    Vector2 dragged_;        // since the last frame
    Vector2 overscroll_;     // how far it is pulled past an end
    Vector2 velocity_;       // units a second
    Vector2 wheelDistance_;  // distance still to scroll by the wheel
    Vector2 reportedPlace_{0, 1};
};
