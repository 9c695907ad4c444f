// Moves a content that is larger than its node: by dragging, by the wheel, by code.
#pragma once
#include "pointer.h"

class ScrollView : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    int Wants() const override;
    void OnPointer(const PointerEvent& event) override;

    Node& Content() const { return *content_; }
    bool Scrolls(int axis) const { return axis ? down_ : across_; }

    // From 0 to 1 on both axes: 0 is the left and the lower end. What fits altogether is at its
    // upper left.
    Vector2 Place() const;
    void SetPlace(Vector2 place);
    void Show(const Node& child);  // moves no further than needed
    void Stop() { velocity_ = {}; }

    Event<Vector2> Moved;  // tells the new place
    Event<> DragBegan, DragEnded;

private:
    Vector2 Hidden() const;  // how much larger the content is
    Vector2 Shift() const;   // of the content, from its upper left end
    void MoveTo(Vector2 shift);

    Ref<Node> content_;
    bool across_ = false, down_ = true;
    bool held_ = false;
    Vector2 velocity_;  // units a second
};
