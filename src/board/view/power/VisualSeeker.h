// A seeker that goes off: it lifts off, flies to its target and bursts there.
#pragma once
#include "board/seekers/SeekerPropellerMovementState.h"
#include "board/view/board/BoardEffect.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"
#include "liveops/outreach/IHapticFeedback.h"
#include "ui/sounds/SoundEffectAsset.h"

// The shadow of a seeker. It moves away and fades when the seeker rises.
class VisualSeekerShadow : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override { UpdateShadow(0, {}); }
    void UpdateShadow(float height, const Quaternion& turn);

private:
    Vector2 direction_;  // for each unit of height
    Curve alphaOverHeight_;
};

// The animations with which a seeker takes off and flies, with or without a load.
struct FlyWithLoadAnimations {
    std::string payloadPieceId;
    std::string load;                               // played in addition to the others
    std::string flyTransitionAnimation;             // if the load was moved onto the seeker
    std::string flyTransitionAnimationAlternative;  // if the seeker was moved, or has no load
    std::string flyAnimation;

    void Members(MemberList& m);
};

// Shows a flying seeker. Belongs on the same node as VisualSeeker.
class VisualPropellerMovement : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void Initialize(const SeekerPropellerMovementState& state);
    void UpdateFromState(const SeekerPropellerMovementState& state, Vector2 place);

private:
    const FlyWithLoadAnimations& GetAnimations(std::string_view pieceId) const;
    float GetScale(const SeekerPropellerMovementState& state) const;
    void UpdateRotation(float speed, float across);

    Ref<Node> pivotForScaleAndRotation_;
    Ref<VisualSeekerShadow> shadow_;
    Ref<Figure> skelda_;
    FlyWithLoadAnimations mainFlyAnimations_;
    std::vector<FlyWithLoadAnimations> flyWithLoadAnimations_;
    Curve scaleCurve_;                      // by speed, in cells per second
    float scaleTowardsBaseAtDistance_ = 2;  // cells
    float maxRoll_ = 25,                    // degrees
        sensitivity_ = 3;                   // degrees for one cell per second
    Vector3 baseScale_;                     // of the pivot
    float currentRoll_ = 0;
};

class VisualSeeker : public VisualBusyState<SeekerPropellerMovementState> {
public:
    void Members(MemberList& m) override;
    void Exit() override { ShowImpact(); }

private:
    Routine VisualizeBusyState(std::shared_ptr<SeekerPropellerMovementState> state) override;
    void ShowImpact();  // does nothing after the first time

    TemplatePath liftoffEffect_, impactEffect_;
    SoundEffect startSound_, impactSound_;
    HapticFeedbackType liftOffFeedback_ = HapticFeedbackType::Light;
    HapticFeedbackType impactFeedback_ = HapticFeedbackType::Medium;
    std::shared_ptr<SeekerPropellerMovementState> flight_;
    bool hasPlayedImpactEffect_ = false;
};
