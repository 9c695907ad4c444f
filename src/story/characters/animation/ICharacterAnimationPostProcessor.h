// Moves bones in each frame, after the clips and the code bones.
#pragma once

struct ICharacterAnimationPostProcessor {
    virtual ~ICharacterAnimationPostProcessor() = default;
    virtual void PostProcessAnimation() = 0;
};
