// A magic piece. Its wool has the colour that it would hit, or a special look if it would hit two
// colours. When it goes off, it sends a ray to each of its targets.
#pragma once
#include "board/magic/ActivatedMagicState.h"
#include "board/model/MatchColors.h"
#include "board/view/board/BoardEffect.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"
#include "liveops/outreach/IHapticFeedback.h"
#include "ui/sounds/SoundEffectAsset.h"

struct ComboLogicInput;
class MagicColorPickerSystem;
class MagicSystem;
class VisualSkeldaReactions;

class VisualMagic : public VisualBusyState<ActivatedMagicState> {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override;

    Node& EffectPivot() const { return skelda_->Owner(); }

    void StartMagicToMagicAnimation(const ComboLogicInput& input);
    void PlayActiveCycleAnimation();

private:
    Routine VisualizeBusyState(std::shared_ptr<ActivatedMagicState> state) override;
    void ShowIdleColor();
    void ShowColor(MatchColors color);
    void SetReactionsEnabled(bool reacts) const;
    void BeginActivation(Vector3 at);
    void Blast(Vector3 at);

    void AimAtNewTargets(const ActivatedMagicState& state);
    enum class AreAttached : bool { No, Yes };
    void IterateTargetList(std::span<Piece* const> targets, const ActivatedMagicState& state,
                           AreAttached areAttached, float delayPerRay);
    void TriggerTargetVisuals(Piece& target, const ActivatedMagicState& state,
                              AreAttached areAttached, float currentDelay);
    void MarkTarget(VisualPiece& target, float delay, float duration);

    SoundEffect comboSound_,  // played at the start
        burstSound_;          // played when its targets burst
    Ref<Figure> skelda_;
    // These animate the same figure, so they are disabled while the magic piece is active.
    Ref<VisualSkeldaReactions> reactions_;
    std::string comboHorizontalAnimationName_, comboVerticalAnimationName_;
    std::string activateAnimationName_, cycleAnimationName_;
    TemplatePath chargeEffect_, blastEffect_, swapPieceEffect_, rayHitEffect_;
    HapticFeedbackType initialFeedback_ = HapticFeedbackType::Medium;
    HapticFeedbackType blastFeedback_ = HapticFeedbackType::Heavy;
    float blastEffectTime_ = 0.1f;  // seconds before the end of the attack
    // Seconds that a ray needs to reach its target. This follows from the distanceAnimation and the
    // animationDuration of VisualMagicRaySystem, and Effects/MagicHit flashes at the same time.
    float baseRayDelay_ = 0.15f;
    // Rays are planned to start at least this many seconds before the end. If the animationDuration
    // of VisualMagicRaySystem is longer, they still fly when their targets have already burst.
    float rayAnimationDuration_ = 0.4f;
    std::string doubleMagicSkin_ = "SuperVersion";

    const MagicColorPickerSystem* magicColorPickerSystem_ = nullptr;
    const MagicSystem* magicSystem_ = nullptr;
    bool raysShowTargetColor_ = false;
    std::vector<int> targetsAlreadyIterated_;  // by Piece::Number()
};

// Shakes a target until it is hit.
class MagicShake : public Component {
public:
    void OnUpdate() override { fiber_.Step(); }
    void BeginShake(float delay, float duration) { fiber_.Start(DoShake(delay, duration)); }

private:
    Routine DoShake(float delay, float duration);

    Fiber fiber_{FiberBucket::Manual};
};
