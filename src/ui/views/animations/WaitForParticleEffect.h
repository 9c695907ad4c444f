// Lasts as long as a particle effect, but doesn't start it.
#pragma once
#include "engine/motion/animation_logic.h"
#include "engine/motion/particle_effect.h"

struct WaitForParticleEffect : SceneObjectAnimation {
    void Members(MemberList& m) override { m("effect", particleSystemToWaitFor); }
    Ref<IParticleEffect> particleSystemToWaitFor;
};

// Checks the effect once in each step. It ends at once if there's no effect or if it isn't alive
// yet, so the effect has to be started first. One that is destroyed meanwhile ends the wait too.
struct WaitForParticleEffectLogic : SceneObjectAnimationLogicBase<WaitForParticleEffect> {
    Routine AnimateLogic(AnimationContext, Ref<WaitForParticleEffect> animation) override {
        const Ref<IParticleEffect> effect = animation->particleSystemToWaitFor;
        while (effect && effect->IsAlive()) co_yield NextStep;
    }
};
