#include "EffectController.h"

#include "engine/motion/particles.h"
#include "foundation/fibers/fiber_helper.h"

#include <algorithm>

static Routine RunEffect(Ref<IEffect> effect, Ref<Node> node) {
    co_yield OnExit([node] {
        if (node) node->Destroy();
    });
    if (effect) co_yield effect->Run();
}

void EffectController::PlayEffect(const IEffect& original, Node& parent, Vector3 worldPosition) {
    Node& copy = parent.Add(original.Owner().Copy());
    copy.SetWorldPosition(worldPosition);
    copy.SetActive(true);
    copy.Call("Play");  // plays its sound, if it has one
    runner_.Run(RunEffect(*copy.Find<IEffect>(), copy));
}

Routine MinigameParticleEffect::Run() {
    co_yield OnExit([node = Ref<Node>(Owner())] {
        if (node) node->SetActive(false);
    });
    float seconds = 0;
    for (Particles* const particles : Owner().FindAllBelow<Particles>()) {
        particles->Play();
        seconds =
            std::max(seconds, particles->length + particles->delay + particles->lifetime.high);
    }
    co_yield FiberHelper::Wait(seconds);
}
