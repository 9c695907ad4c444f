// A list that brings one of its elements into view by itself, and tells whether it is dragged:
//
//   AnimatedScrollRect: { content: "Steps", layoutGroup: "Steps", animationDuration: 0.8 }
//
// The further back an element is in the list, the further back it comes to stand in its port. That
// counts on a margin before the first one, half as long as the port: Row: { margin: "300 0 0 0" }.
#pragma once
#include "engine/canvas/scroll_view.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class LineOfChildren;

class AnimatedScrollRect : public ScrollView {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnUpdate() override { scrollFiber_.Step(); }

    void JumpTo(int index);    // what isn't there is the start
    void ScrollTo(int index);  // from the start, wherever the list stands
    float GetNormalizedElementPosition(int index) const;

    bool IsDragging = false;

private:
    float GetElementPosition(int index) const;
    void Apply(float normalizedPosition);
    Routine ScrollToRoutine(int index);

    Ref<LineOfChildren> layoutGroup_;
    float animationDuration_ = 0.5f;
    Curve animationCurve_;
    Connection dragBegan_, dragEnded_;
    Fiber scrollFiber_{FiberBucket::Manual};
};
