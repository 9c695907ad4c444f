// Destroys its node some time after SetDestroyTime is called, so that effects around it can finish.
#pragma once
#include "engine/node/node.h"
#include "foundation/time/clock.h"

#include <optional>

class AutoDestroyWithDurationSetter : public Component {
public:
    void SetDestroyTime(float seconds) { left_ = seconds; }

    void OnUpdate() override {
        if (!left_) return;
        if (*left_ <= 0) Owner().Destroy();
        *left_ -= frameClock.step;
    }

private:
    std::optional<float> left_;  // empty until SetDestroyTime is called
};
