// Moves a content that is larger than the node around it, its port: by dragging, by the wheel, by
// code.
//
// The content's own place says where it begins, and which edge stays when it grows: "top: 0" is
// right for a list, "bottom: 0" for a chat. A finger can pull it a little past its ends, and it
// comes back; what fits altogether lies at the upper left. Where nothing is hidden, drags go to the
// lists around this one.
#pragma once
#include "engine/node/node.h"
#include "foundation/values/rect.h"
#include "pointer.h"

class ScrollView : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnEndOfFrame() override;
    int Wants() const override;
    void OnPointer(const PointerEvent& event) override;
    bool MovesAlong(Vector2 way) const override;

    Node& Content() const { return *content_; }
    bool Scrolls(int axis) const { return axis ? down_ : across_; }

    // From 0 to 1 on both axes: 0 is the left and the lower end. What fits altogether is at its
    // upper left. Beyond that it is past an end, and won't stay there.
    Vector2 Place() const;
    void SetPlace(Vector2 place);
    void Show(const Node& child);  // moves no further than needed
    void Push(Vector2 way);        // it glides on by so much, as after a flick
    void Stop() { velocity_ = rolling_ = {}; }
    Vector2 Velocity() const { return velocity_; }  // units a second, while nobody holds it

    Event<Vector2> Moved;  // tells the new place, also when the content has grown or shrunk
    Event<> DragBegan, DragEnded;

private:
    Vector2 PortSize() const;
    Rect ContentInPort() const;
    Vector2 Hidden() const;               // how much larger the content is
    Vector2 Shift() const;                // of the content, from the upper left of its port
    Vector2 Inside(Vector2 shift) const;  // as near as the ends allow
    void Pull(Vector2 way);
    void GoTo(Vector2 shift);  // no further than inside
    void MoveTo(Vector2 shift);
    void MeasureFinger();

    Ref<Node> content_;
    bool across_ = false, down_ = true;

    bool held_ = false;
    float heldFor_ = 0;
    Vector2 dragged_;   // in this frame
    Vector2 pulled_;    // past an end
    Vector2 velocity_;  // units a second
    Vector2 rolling_;   // what is left of the wheel's way
    Vector2 toldPlace_{0, 1};
};
