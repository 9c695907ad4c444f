// Shows a feature's clock on a label. The clock can be any class with a GetTime function, and is
// passed in by a ComponentInjector.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/time/clock.h"

template <class Clock> class ClockLabel : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("label", label_); }
    void Inject(const Clock& clock) {
        clock_ = &clock;
        label_->Set(clock.GetTime());
    }
    void OnUpdate() override {
        untilNextUpdate_ -= frameClock.unscaledStep;
        if (!clock_ || untilNextUpdate_ > 0) return;
        untilNextUpdate_ = 0.25f;
        label_->Set(clock_->GetTime());
    }

private:
    Ref<Text> label_;
    const Clock* clock_ = nullptr;
    float untilNextUpdate_ = 0;
};
