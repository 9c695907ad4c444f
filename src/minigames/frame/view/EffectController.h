#pragma once
#include "IEffectController.h"
#include "foundation/fibers/fiber_runner.h"

class EffectController final : public IEffectController {
public:
    void PlayEffect(const IEffect& original, Node& parent, Vector3 worldPosition) override;
    void DestroyAllActiveEffects() override { runner_.Terminate(); }

private:
    FiberRunner runner_;
};

// Plays all particles on its node and below it once.
class MinigameParticleEffect final : public IEffect {
public:
    Routine Run() override;
};
