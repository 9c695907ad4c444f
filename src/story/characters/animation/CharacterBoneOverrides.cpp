#include "CharacterBoneOverrides.h"

#include "foundation/log/log.h"
#include "foundation/time/clock.h"

#include <algorithm>

static constexpr LogCategory boneLog{"Characters"};

// ---------------------------------------------------------------- records
void LookAtConfig::Members(MemberList& m) {
    m("minDirectionDotP", MinDirectionDotP);
    m("boneId", BoneId);
}

void CharacterBoneRotatorParams::Members(MemberList& m) {
    m("boneId", BoneId);
    m("lrot", TargetLocalRotation);
    m("blendSpd", BlendSpeed);
}

// ---------------------------------------------------------------- looking
CharacterLookAt::CharacterLookAt(const LookAtConfig& config,
                                 const CharacterCodeBoneInfo& codeBoneInfo,
                                 std::shared_ptr<CharacterLookAtParams> lookAtParams)
    : info_(codeBoneInfo),
      minDirectionDotP_(config.MinDirectionDotP),
      lookAtParams_(std::move(lookAtParams)) {
    if (const Node* const bone = info_.Transform.Get())
        lastRotation_ = blendFromRotation_ = bone->rotation;
}

void CharacterLookAt::Retarget(std::shared_ptr<CharacterLookAtParams> lookAtParams) {
    if (const Node* const bone = info_.Transform.Get()) blendFromRotation_ = bone->rotation;
    if (lookAtParams->Target != lookAtParams_->Target) turnAxis_ = {};
    lookAtParams_ = std::move(lookAtParams);
    activeTime_ = 0;
}

void CharacterLookAt::StopLookAt(bool instant) {
    lookAtParams_->Target = {};
    if (instant) Reset();
}

void CharacterLookAt::Reset() {
    lookAtParams_->Target = {};
    activeTime_ = 0;
    lastRotation_ = info_.DefaultLocalRotation;
    if (Node* const bone = info_.Transform.Get()) bone->rotation = info_.DefaultLocalRotation;
}

void CharacterLookAt::Update() {
    Node* const bone = info_.Transform.Get();
    if (!bone) return;
    if (HasTarget())
        UpdateBone(*bone);
    else
        Return(*bone);
}

// std::nullopt if the target is inside the bone, or almost straight above or below it, because
// heads would then spin.
std::optional<Quaternion> CharacterLookAt::RotationToTarget(const Node& bone) const {
    const Vector3 way =
        lookAtParams_->Target->WorldPosition() + lookAtParams_->TargetOffset - bone.WorldPosition();
    if (Length(Vector2{way.x, way.z}) <= std::max(0.02f * Length(way), 1e-4f)) return std::nullopt;
    const Quaternion above = bone.Parent() ? bone.Parent()->WorldRotation() : Quaternion();
    Quaternion turn = above.Inverse() * Quaternion::Towards(way);
    // Bones of some skeletons lie on their side.
    if (info_.DefaultUp.y < 0.9f) turn = turn * Quaternion{0.5f, -0.5f, -0.5f, 0.5f};
    return turn;
}

// If the target is behind a person, the slightest movement would flip the head from one side to the
// other. So people keep looking over the same shoulder until the other one is much nearer.
Quaternion CharacterLookAt::KeepSameSide(const Quaternion& turn) {
    constexpr float behind = 0.3f;  // cosine of half the angle: 145 degrees
    const Quaternion way = info_.DefaultLocalRotation.Inverse() * turn;
    const Vector3 axis = Vector3{way.x, way.y, way.z} * (way.w < 0 ? -1.0f : 1.0f);
    if (std::abs(way.w) > behind || Dot(axis, turnAxis_) >= 0) {
        turnAxis_ = axis;
        return turn;
    }
    const Vector3 other = axis * (-1 / Length(axis));
    return info_.DefaultLocalRotation * Quaternion{other.x, other.y, other.z, 0.001f};
}

Quaternion CharacterLookAt::LimitRotation(const Quaternion& turn) const {
    const Quaternion& rest = info_.DefaultLocalRotation;
    const float alike = Similarity(rest, turn);
    if (alike >= minDirectionDotP_) return turn;
    return Slerp(rest, turn, (1 - minDirectionDotP_) / (1 - alike));
}

void CharacterLookAt::UpdateBone(Node& bone) {
    activeTime_ += frameClock.step;
    resetTimer_ = 0;
    const std::optional<Quaternion> wanted = RotationToTarget(bone);
    const Quaternion turn = wanted
                                ? LimitRotation(Slerp(info_.DefaultLocalRotation,
                                                      KeepSameSide(*wanted), lookAtParams_->Weight))
                                : lastRotation_;
    if (activeTime_ < lookAtParams_->BlendTime) {
        const float share = lookAtParams_->AnimationCurve.EasedAt(
            std::clamp(activeTime_ / lookAtParams_->BlendTime, 0.0f, 1.0f));
        bone.rotation = Slerp(blendFromRotation_, turn, share);
    } else {
        const float rate =
            5 + 10 * (1 - Similarity(lastRotation_, turn));  // faster from further away
        bone.rotation = Slerp(lastRotation_, turn, rate * frameClock.step);
    }
    lastRotation_ = bone.rotation;
}

void CharacterLookAt::Return(Node& bone) {
    resetTimer_ += frameClock.step;
    const float blendTime = lookAtParams_->BlendTime;
    activeTime_ = 0;
    if (blendTime > 0) bone.rotation = Slerp(lastRotation_, bone.rotation, resetTimer_ / blendTime);
}

// ---------------------------------------------------------------- held bones
CharacterBoneRotator::CharacterBoneRotator(const CharacterCodeBoneInfo& codeBoneInfo,
                                           const Quaternion& target)
    : info_(codeBoneInfo), target_(target) {
    if (const Node* const bone = info_.Transform.Get()) startRotation_ = bone->rotation;
}

void CharacterBoneRotator::Update() {
    blend_ = std::clamp(blend_ + frameClock.step, 0.0f, 1.0f);
    if (Node* const bone = info_.Transform.Get())
        bone->rotation = Slerp(startRotation_, target_, blend_);
}

void CharacterBoneRotator::Reset() {
    startRotation_ = info_.DefaultLocalRotation;
    if (Node* const bone = info_.Transform.Get()) bone->rotation = info_.DefaultLocalRotation;
}

// ---------------------------------------------------------------- all bones of a person
std::vector<const CharacterCodeBoneInfo*> CharacterBoneOverrides::BonesOf(
    std::string_view boneGroup) {
    std::vector<const CharacterCodeBoneInfo*> infos;
    for (const std::string& bone : bones_.BonesOfGroup(boneGroup))
        infos.push_back(bones_.TryGetCodeBoneInfo(bone));
    if (infos.empty())
        Log::Warning(boneLog, "\"{0}\" has no code bones in the group \"{1}\"",
                     bones_.Person().Path(), boneGroup);
    return infos;
}

const LookAtConfig& CharacterBoneOverrides::GetLookAtConfig(const std::string& boneGroup) {
    const auto found = std::ranges::find(lookAtConfigs_, boneGroup, &LookAtConfig::BoneId);
    return found != lookAtConfigs_.end() ? *found
                                         : lookAtConfigs_.emplace_back(LookAtConfig{boneGroup});
}

void CharacterBoneOverrides::SetLookAt(std::shared_ptr<CharacterLookAtParams> lookAtParams) {
    const auto bones = BonesOf(lookAtParams->BoneId);
    if (bones.empty()) return;
    lookAtParams->BoneId = CharacterBones::GetCodeBoneGrouping(bones.front()->BoneID);
    const LookAtConfig config = GetLookAtConfig(lookAtParams->BoneId);
    for (const CharacterCodeBoneInfo* const bone : bones)
        if (const auto lookAt = lookAts_.find(bone->Order); lookAt != lookAts_.end())
            lookAt->second.Retarget(lookAtParams);
        else
            lookAts_.try_emplace(bone->Order, config, *bone, lookAtParams);
}

void CharacterBoneOverrides::StopLookAt(bool instant) {
    for (auto& [order, lookAt] : lookAts_) lookAt.StopLookAt(instant);
}

void CharacterBoneOverrides::StopLookAt(std::string_view boneGroup, bool instant) {
    for (const CharacterCodeBoneInfo* const bone : BonesOf(boneGroup))
        if (const auto lookAt = lookAts_.find(bone->Order); lookAt != lookAts_.end())
            lookAt->second.StopLookAt(instant);
}

void CharacterBoneOverrides::StopAllLookAts() {
    for (auto& [order, lookAt] : lookAts_) lookAt.Reset();
    lookAts_.clear();
}

std::vector<std::string> CharacterBoneOverrides::ActiveLookAts() const {
    std::vector<std::string> bones;
    for (const auto& [order, lookAt] : lookAts_)
        if (lookAt.HasTarget()) bones.push_back(lookAt.BoneId());
    return bones;
}

void CharacterBoneOverrides::SetBoneRotator(CharacterBoneRotatorParams rotatorParams) {
    for (const CharacterCodeBoneInfo* const bone : BonesOf(rotatorParams.BoneId)) {
        boneRotators_.erase(bone->Order);
        boneRotators_.try_emplace(bone->Order, *bone, rotatorParams.TargetLocalRotation);
    }
}

void CharacterBoneOverrides::RemoveBoneRotator(std::string_view boneGroup) {
    for (const CharacterCodeBoneInfo* const bone : BonesOf(boneGroup))
        if (const auto rotator = boneRotators_.find(bone->Order); rotator != boneRotators_.end()) {
            rotator->second.Reset();
            boneRotators_.erase(rotator);
        }
}

void CharacterBoneOverrides::ClearAllBoneRotators() {
    for (auto& [order, rotator] : boneRotators_) rotator.Reset();
    boneRotators_.clear();
}

void CharacterBoneOverrides::Update() {
    for (auto& [order, lookAt] : lookAts_)
        if (!lookAt.IsIdle()) lookAt.Update();
    for (auto& [order, rotator] : boneRotators_) rotator.Update();
}
