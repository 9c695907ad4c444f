// A magic: its glow tells which colour it would take, and when it goes off, it sends a ray to each
// of its targets.
#pragma once
#include "board/magic/ActivatedMagicState.h"
#include "board/view/board/BoardEffect.h"
#include "story/media/SoundEffectAsset.h"

class Sprite;
class VisualMagicRaySystem;

class VisualMagic : public VisualBusyState<ActivatedMagicState> {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    Node* EffectPivot() const { return look_.Get(); }

private:
    Routine VisualizeBusyState(std::shared_ptr<ActivatedMagicState> state) override;
    void ShowIdleColor();
    void Pose(float time);

    void AimAtNewTargets(const ActivatedMagicState& state);
    void IterateTargetList(const std::vector<Piece*>& targets, const ActivatedMagicState& state,
                           float delayPerRay);
    void TriggerTargetVisuals(Piece& target, const ActivatedMagicState& state, float delay);

    Ref<Node> look_;
    Ref<Sprite> glow_;
    std::string chargeEffect_, blastEffect_, swapPieceEffect_, rayHitEffect_;
    SoundEffect comboSound_;
    Curve activateSize_;            // over seconds
    float cycleSpin_ = 0;           // degrees per second
    float blastEffectTime_ = 0.1f;  // seconds before the end of the attack
    float baseRayDelay_ = 0.25f;    // seconds between the start of a ray and its hit
    float rayAnimationDuration_ = 0.4f;
    std::vector<int> targetsAlreadyIterated_;  // the numbers of the pieces
};

// Shakes one target until it is hit.
class MagicShake : public Component {
public:
    void OnUpdate() override { fiber_.Step(); }
    void BeginShake(float delay, float duration) { fiber_.Start(DoShake(delay, duration)); }

private:
    Routine DoShake(float delay, float duration);

    Fiber fiber_{FiberBucket::Manual};
};
