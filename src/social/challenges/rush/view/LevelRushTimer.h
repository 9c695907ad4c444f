// A label with the time that the mail run has left.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/time/clock.h"
#include "social/challenges/rush/LevelRushViewState.h"

class LevelRushTimer : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override { m("label", label_); }
    void Inject(const ViewTime& time) {
        time_ = &time;
        label_->Set(time.GetTime());
    }
    void OnUpdate() override {
        untilNextLook_ -= frameClock.unscaledStep;
        if (!time_ || untilNextLook_ > 0) return;
        untilNextLook_ = 0.25f;
        label_->Set(time_->GetTime());
    }

private:
    Ref<Text> label_;
    const ViewTime* time_ = nullptr;
    float untilNextLook_ = 0;
};
