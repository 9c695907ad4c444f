// Sliders and progress bars.
#pragma once
#include "pointer.h"

#include <string>

// A bar that is filled up to its value. The fill is hidden at 0, and otherwise at least as wide as
// it's high, so that its ends stay round.
class Bar : public Component {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override { Show(); }
    void OnEndOfFrame() override { Show(); }  // the value or the bar's size may have changed

    float value = 0;  // from 0 to 1

private:
    void Show();
    Ref<Node> fill_;
};

class Slider : public Component, public IPointerHandler {
public:
    void Members(MemberList& m) override;
    void OnMembersRead() override { Show(); }
    int HandledActions() const override;
    void OnPointer(const PointerEvent& event) override;
    bool CanMoveAlong(Vector2 way) const override { return way.x * way.x >= way.y * way.y; }

    void Set(float value);  // raises Changed only if the value changes
    Event<float> Changed;

private:
    void Show();

    float low_ = 0, high_ = 1, value_ = 0;
    bool onlyIntegers_ = false;
    Ref<Node> handle_;
    Ref<Bar> bar_;
};
