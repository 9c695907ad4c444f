// Makes the particles below this node follow the alpha of the nearest group only, not of all groups
// above. Ignores particles that are added later.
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
