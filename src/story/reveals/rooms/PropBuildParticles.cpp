#include "PropBuildParticles.h"

#include "engine/assets/asset_loader.h"
#include "engine/draw/cameras/sprite.h"
#include "engine/models/model.h"
#include "engine/motion/particles.h"
#include "engine/node/node_tree.h"
#include "foundation/fibers/fiber_helper.h"
#include "story/props/IPropVariationVisualizer.h"

#include <algorithm>

void PropBuildParticles::Members(MemberList& m) { m("reshapeParticles", reshapeParticles_); }

// The box around all models and pictures of the thing, in world coordinates.
static Model::Box BoundsOf(const Node& thing) {
    Model::Box whole{thing.WorldPosition(), thing.WorldPosition()};
    const auto add = [&whole](const Node& node, Vector3 low, Vector3 high) {
        const Matrix place = node.WorldMatrix();
        for (int corner = 0; corner < 8; ++corner) {
            const Vector3 p = place({corner & 1 ? high.x : low.x, corner & 2 ? high.y : low.y,
                                     corner & 4 ? high.z : low.z});
            whole.low = {std::min(whole.low.x, p.x), std::min(whole.low.y, p.y),
                         std::min(whole.low.z, p.z)};
            whole.high = {std::max(whole.high.x, p.x), std::max(whole.high.y, p.y),
                          std::max(whole.high.z, p.z)};
        }
    };
    for (const Model* const model : thing.FindAllBelow<Model>()) {
        const auto [low, high] = model->Bounds();
        add(model->Owner(), low, high);
    }
    for (const Sprite* const sprite : thing.FindAllBelow<Sprite>()) {
        const Vector2 low = sprite->Area().Low(), high = sprite->Area().High();
        add(sprite->Owner(), {low.x, low.y, 0}, {high.x, high.y, 0});
    }
    return whole;
}

Routine PropBuildParticles::Play(Ref<Node> propInstance) {
    const auto [low, high] = BoundsOf(*propInstance);
    const Vector3 size = high - low;
    Owner().SetWorldPosition((low + high) * 0.5f);
    for (const Ref<Particles>& one : reshapeParticles_) {
        if (!one || one->start != ParticleStart::Area) continue;
        one->area = {size.x, size.y};
        one->depth = size.z;
    }
    float longest = 0;
    for (Particles* const one : Owner().FindAllBelow<Particles>()) {
        one->Play();
        longest = std::max(longest, one->length + one->delay + one->lifetime.high);
    }
    co_yield FiberHelper::Wait(longest * 1.5f);
}

// The fiber also steps by itself, so the effect takes two steps per frame, and only lasts half as
// long as Play intends. That's how players have always seen it.
static Routine PlayEffectThenDestroy(Ref<PropBuildParticles> particles, Ref<Node> thing) {
    co_yield OnExit([particles] {
        if (particles) particles->Owner().Destroy();
    });
    Fiber effect(particles->Play(thing));
    while (particles && effect.Step()) co_yield NextStep;
}

PropEffectSpawner::PropEffectSpawner(IPropVariationVisualizerEvents& events)
    : built_(events.VariationBuildAnimationStarted.Connect(
          [this](const std::string&, const std::string&, Node* thing) {
              if (!thing) return;
              auto& particles = Assets::Create<PropBuildParticles>(
                  "PropCustomizationTransitions/Effects/PropBuildParticles", thing->Scene());
              fiberRunner_.Run(PlayEffectThenDestroy(particles, thing));
          })) {}
