// Fades for single widgets, and a timer that ends with its owner.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "ui/toolkit/widgets/UIWidget.h"

struct UIFiberAnimations {
    static Routine FadeAlpha(Ref<UIWidget> widget, float a, float b, float duration,
                             Curve curve = {});
    static Routine AnimateColor(Ref<UIWidget> widget, Colour a, Colour b, float duration,
                                Curve curve = {});
};

// Calls the method with the next step of all fibers, and then at every interval until its owner is
// destroyed.
class UISafeTimer {
public:
    UISafeTimer(Ref<Node> owner, std::function<void()> method, float interval)
        : owner_(std::move(owner)), method_(std::move(method)), interval_(interval) {}
    void Run() const;

private:
    Ref<Node> owner_;
    std::function<void()> method_;
    float interval_;  // seconds
};
