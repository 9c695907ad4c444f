#include "SimpleScalePulsator.h"

#include "foundation/random/noise.h"
#include "foundation/time/clock.h"

#include <cmath>
#include <numbers>
#include <utility>

void SimpleScalePulsator::BeginPulsator(float speed, float scaleMultiplier) {
    static NoiseRNG random;  // not the board's, so that effects don't change the game
    StopPulsate();
    originalScale_ = Owner().scale;
    elapsed_ = random.GetNextFloat();
    speed_ = speed;
    scaleMultiplier_ = scaleMultiplier;
    isPulsating_ = true;
}

void SimpleScalePulsator::StopPulsate() {
    if (std::exchange(isPulsating_, false)) Owner().scale = originalScale_;
}

void SimpleScalePulsator::OnUpdate() {
    if (!isPulsating_) return;
    const float wave = sinf(2 * std::numbers::pi_v<float> * speed_ * elapsed_);
    elapsed_ += frameClock.step;
    Owner().scale = originalScale_ * (1 + scaleMultiplier_ * wave);
}
