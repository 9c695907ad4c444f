// A whirl of thread and sparks that rises around a person while everything else goes dark.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "story/cameras/RevealAttachment.h"

class CharacterRevealFX final : public RevealAttachment {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;  // turns the whirl

    // However it ends, the place is then as bright as before.
    Routine PlayRevealAnimation();
    void UpdateSceneDarken(float percent) const;  // from 0 to 1

private:
    Routine Rise(float height, float duration, Curve curve, std::function<void(float)> each);

    static constexpr float fogOffDistance = 40;
    float heightOffset_ = 1.8f, duration_ = 2, rotationSpeed_ = 20;  // speed: degrees per second
    Curve rotationSpeedCurve_, heightAnimationCurve_, sceneDarkenAnimation_;
    bool enableFog_ = true;
    float fogOnStartDistance_ = -4.7f, fogOnEndDistance_ = 9.5f;
    float finalDuration_ = 0.5f, finalRotationSpeed_ = 20;
    float currentRotationSpeed_ = 0;
};
