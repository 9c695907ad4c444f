#include "CharacterRootMotion.h"

#include "CharacterBones.h"
#include "engine/models/skeleton_animator.h"
#include "story/characters/model/EndOfFrameSteps.h"

CharacterRootMotion::CharacterRootMotion() {
    motion_.TurnSpeed = 5;
    motion_.IdleTurnSpeed = 3.5f;
}

void CharacterRootMotion::OnEnabled() {
    if (auto* const steps = Owner().Find<EndOfFrameSteps>())
        endOfFrame_ = steps->EventOf(EndOfFrameSteps::Walking).Connect([this] { Measure(); });
}

void CharacterRootMotion::OnDisabled() { endOfFrame_ = {}; }

void CharacterRootMotion::Reset() {
    motion_.HasMoveQueued = false;
    motion_.MoveableState = MoveableState::Idle;
    lastNormalizedTime_ = lastFrameDistance_ = 0;
}

void CharacterRootMotion::Measure() {
    if (!locomotionBone_) locomotionBone_ = CharacterBones(Owner()).TryBoneSearch("locomotion");
    const Node* const bone = locomotionBone_.Get();
    const auto* const skeleton = Owner().Find<SkeletonAnimator>();
    if (!bone || !skeleton) {
        lastFrameDistance_ = lastNormalizedTime_ = 0;
        return;
    }
    const auto [state, share] = skeleton->Current(0);
    lastFrameDistance_ = DistanceSinceLastFrame(bone->position, state, share) * motion_.MoveSpeed;
    if (motion_.MoveableState != MoveableState::Moving) lastFrameDistance_ = 0;
    state_ = state;
    lastNormalizedTime_ = share;
    lastPosition_ = bone->position;
}

// 0 when a clip begins, after its first round, and for jumps.
float CharacterRootMotion::DistanceSinceLastFrame(Vector3 position, const std::string& state,
                                                  float normalizedTime) const {
    constexpr float jump = 0.3f;
    if (state != state_ || normalizedTime < lastNormalizedTime_ || lastNormalizedTime_ > 1)
        return 0;
    const float step = Length(position - lastPosition_);
    return step > jump ? 0 : step;
}
