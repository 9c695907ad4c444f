// A single magic ray, for scenes without the board's ray system. It starts at its own node.
#pragma once
#include "MagicRayMesh.h"
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"
#include "liveops/outreach/IHapticFeedback.h"

class MagicRay : public MagicRayMesh {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    // Flies to the target after delay seconds. The routine ends when the ray has arrived.
    Routine Animate(Ref<Node> target, float delay, IHapticFeedback* hapticFeedback);
    float AnimationDuration() const { return look_.animationDuration; }

    Vector2 StartPos;  // in the node's own space

private:
    void BuildQuads();
    void SetEndPosFromTarget();

    Colour tint_;
    MagicRayLook look_;
    float currentLengthNormalised_ = 1, currentDistanceNormalised_ = 1, progress_ = 0;
    HapticFeedbackType hapticFeedbackWhenReached_ = HapticFeedbackType::Light;
    Ref<Node> target_;
    Vector2 endPos_;
};
