// A list that can scroll to one of its elements by itself:
//
//   AnimatedScrollRect: { content: "Steps", layoutGroup: "Steps", animationDuration: 0.8 }
//
// The further back an element is in the list, the further back in the visible part it ends up. This
// needs a margin before the first element that is half as long as the visible part:
// Row: { margin: "300 0 0 0" }.
#pragma once
#include "engine/canvas/scroll_view.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class LinearLayout;

class AnimatedScrollRect : public ScrollView {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnUpdate() override { scrollFiber_.Step(); }

    void JumpTo(int index);    // an unknown index jumps to the start
    void ScrollTo(int index);  // always scrolls from the start of the list
    float GetNormalizedElementPosition(int index) const;

    bool IsDragging = false;

private:
    float GetElementPosition(int index) const;
    void Apply(float normalizedPosition);
    Routine ScrollToRoutine(int index);

    Ref<LinearLayout> layoutGroup_;
    float animationDuration_ = 0.5f;
    Curve animationCurve_;
    Connection dragBegan_, dragEnded_;
    Fiber scrollFiber_{FiberBucket::Manual};
};
