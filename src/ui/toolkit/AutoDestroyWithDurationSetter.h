// Destroys its node a while after it was told to: what still flies about it may end first.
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
    std::optional<float> left_;  // none: nobody has told it
};
