// Makes a node grow and shrink until it is stopped.
#pragma once
#include "engine/node/node.h"

class SimpleScalePulsator : public Component {
public:
    void BeginPulsator(float speed, float scaleMultiplier);  // pulses per second
    void StopPulsate();
    void OnUpdate() override;

private:
    Vector3 originalScale_;
    float elapsed_ = 0, speed_ = 0, scaleMultiplier_ = 0;
    bool isPulsating_ = false;
};
