// Implemented by components that show particles or similar effects.
#pragma once

struct IParticleEffect {
    virtual ~IParticleEffect() = default;
    virtual bool IsAlive() const = 0;  // something is still visible or yet to come, here or below
};
