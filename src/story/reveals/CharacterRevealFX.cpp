#include "CharacterRevealFX.h"

#include "engine/draw/fog.h"
#include "engine/motion/particles.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void CharacterRevealFX::Members(MemberList& m) {
    m("heightOffset", heightOffset_);
    m("duration", duration_);
    m("rotationSpeed", rotationSpeed_);
    m("rotationSpeedCurve", rotationSpeedCurve_);
    m("heightAnimationCurve", heightAnimationCurve_);
    m("enableFog", enableFog_);
    m("fogOnStartDistance", fogOnStartDistance_);
    m("fogOnEndDistance", fogOnEndDistance_);
    m("sceneDarkenAnimation", sceneDarkenAnimation_);
    m("finalDuration", finalDuration_);
    m("finalRotationSpeed", finalRotationSpeed_);
}

void CharacterRevealFX::OnUpdate() {
    Node& node = Owner();
    node.rotation =
        node.rotation * Quaternion::FromAngles({0, currentRotationSpeed_ * frameClock.step, 0});
}

void CharacterRevealFX::UpdateSceneDarken(float percent) const {
    if (!enableFog_) return;
    const float dark = std::clamp(percent, 0.0f, 1.0f);
    sceneFog.isOn = percent > 0;
    if (!sceneFog.isOn) return;
    sceneFog.colour = {0, 0, 0, 1};
    sceneFog.start = std::lerp(fogOffDistance, fogOnStartDistance_, dark);
    sceneFog.end = std::lerp(fogOffDistance, fogOnEndDistance_, dark);
}

Routine CharacterRevealFX::Rise(float height, float duration, Curve curve,
                                std::function<void(float)> each) {
    const Vector3 start = Owner().position;
    return FiberAnimation::Animate(
        duration, [self = Ref<CharacterRevealFX>(*this), start, height, curve, each](float part) {
            if (!self) return;
            const float risen = std::clamp(curve.EasedAt(part), 0.0f, 1.0f);
            self->Owner().position = start + Vector3{0, height * risen, 0};
            each(part);
        });
}

Routine CharacterRevealFX::PlayRevealAnimation() {
    const Ref<CharacterRevealFX> self(*this);
    if (enableFog_) co_yield OnExit([before = sceneFog] { sceneFog = before; });
    co_yield Rise(heightOffset_, duration_, heightAnimationCurve_, [this](float part) {
        currentRotationSpeed_ = rotationSpeedCurve_(part) * rotationSpeed_;
        UpdateSceneDarken(sceneDarkenAnimation_(part));
    });
    if (!self) co_return;
    for (auto* const particles : Owner().FindAllBelow<Particles>()) particles->Stop();
    co_yield Rise(3, finalDuration_, {},
                  [this](float) { currentRotationSpeed_ = finalRotationSpeed_; });
    do co_yield NextStep;
    while (self && std::ranges::any_of(Owner().FindAllBelow<Particles>(),
                                       [](const Particles* one) { return one->IsAlive(); }));
}
