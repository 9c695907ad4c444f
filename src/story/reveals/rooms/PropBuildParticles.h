// Particles that fly around a piece of furniture while it's built, whatever its size.
#pragma once
#include "engine/node/component.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber_runner.h"

struct IPropVariationVisualizerEvents;

struct IPropEffect {
    virtual ~IPropEffect() = default;
    virtual Routine Play(Ref<Node> propInstance) = 0;
};

class PropBuildParticles final : public Component, public IPropEffect {
public:
    void Members(MemberList& m) override;
    Routine Play(Ref<Node> propInstance) override;

private:
    std::vector<Ref<class Particles>> reshapeParticles_;  // start in an area as large as the thing
};

class PropEffectSpawner {
public:
    explicit PropEffectSpawner(IPropVariationVisualizerEvents& events);

private:
    FiberRunner fiberRunner_;
    const Connection built_;
};
