// Lets the particles below it follow the alpha of the nearest group alone, not of all that lie
// around it. Those that come later aren't its own.
#pragma once
#include "engine/motion/particles.h"

class CanvasGroup;

class ParticlesFader : public Component {
public:
    void OnEndOfFrame() override;

private:
    struct ParticleSystemReference {
        Ref<Particles> particles;
        Colour initialColor;
    };
    void FindParticles();

    std::vector<ParticleSystemReference> particles_;
    bool hasLooked_ = false;
};
