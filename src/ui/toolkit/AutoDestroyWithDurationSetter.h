// Destroys its node some time after SetDestroyTime is called, so that its effects can finish.
#pragma once
#include "engine/node/node.h"
#include "foundation/time/clock.h"

#include <optional>

class AutoDestroyWithDurationSetter : public Component {
public:
    void SetDestroyTime(float seconds) { secondsLeft_ = seconds; }

    void OnUpdate() override {
        if (!secondsLeft_) return;
        if (*secondsLeft_ <= 0) Owner().Destroy();
        *secondsLeft_ -= frameClock.step;
    }

private:
    std::optional<float> secondsLeft_;  // empty until SetDestroyTime is called
};
