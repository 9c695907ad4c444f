// For components that throw particles and the like.
#pragma once

struct IParticleEffect {
    virtual ~IParticleEffect() = default;
    virtual bool IsAlive() const = 0;  // something is still to be seen, or to come, also below it
};
