// Moves bones in each frame, after clips, looks and held bones.
#pragma once

struct ICharacterAnimationPostProcessor {
    virtual ~ICharacterAnimationPostProcessor() = default;
    virtual void PostProcessAnimation() = 0;
};
