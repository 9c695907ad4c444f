// Turns a person's code bones after the clips have posed them: towards a target, or to a fixed
// rotation. If a bone has both, the fixed rotation wins.
#pragma once
#include "CharacterBoneParams.h"
#include "CharacterBones.h"

class CharacterLookAt {
public:
    CharacterLookAt(const LookAtConfig& config, const CharacterCodeBoneInfo& codeBoneInfo,
                    std::shared_ptr<CharacterLookAtParams> lookAtParams);

    void Retarget(std::shared_ptr<CharacterLookAtParams> lookAtParams);
    void StopLookAt(bool instant);
    void Reset();  // returns the bone to its rest pose
    void Update();

    const std::string& BoneId() const { return info_.BoneID; }
    bool HasTarget() const { return bool(lookAtParams_->Target); }
    bool IsIdle() const { return !HasTarget() && resetTimer_ > lookAtParams_->BlendTime; }

private:
    void UpdateBone(Node& bone);
    void Return(Node& bone);
    std::optional<Quaternion> RotationToTarget(const Node& bone) const;
    Quaternion KeepSameSide(const Quaternion& turn);
    Quaternion LimitRotation(const Quaternion& turn) const;

    const CharacterCodeBoneInfo info_;
    float minDirectionDotP_;
    std::shared_ptr<CharacterLookAtParams> lookAtParams_;
    Quaternion lastRotation_, blendFromRotation_;
    Vector3 turnAxis_;  // axis of the turn to the target; zero: not turned yet
    float activeTime_ = 0, resetTimer_ = 0;
};

class CharacterBoneRotator {
public:
    CharacterBoneRotator(const CharacterCodeBoneInfo& codeBoneInfo, const Quaternion& target);
    void Update();  // reaches the rotation after a second
    void Reset();

private:
    const CharacterCodeBoneInfo info_;
    const Quaternion target_;
    Quaternion startRotation_;
    float blend_ = 0;
};

class CharacterBoneOverrides {
public:
    CharacterBoneOverrides(CharacterBones& bones, std::vector<LookAtConfig>& lookAtConfigs)
        : bones_(bones), lookAtConfigs_(lookAtConfigs) {}

    // Logs a warning if the person has no such group.
    void SetLookAt(std::shared_ptr<CharacterLookAtParams> lookAtParams);
    void StopLookAt(bool instant);
    void StopLookAt(std::string_view boneGroup, bool instant);
    void StopAllLookAts();                           // at once, and discards them
    std::vector<std::string> ActiveLookAts() const;  // the names of their bones

    void SetBoneRotator(CharacterBoneRotatorParams rotatorParams);
    void RemoveBoneRotator(std::string_view boneGroup);
    void ClearAllBoneRotators();

    void Update();

private:
    std::vector<const CharacterCodeBoneInfo*> BonesOf(std::string_view boneGroup);
    const LookAtConfig& GetLookAtConfig(const std::string& boneGroup);

    CharacterBones& bones_;
    std::vector<LookAtConfig>& lookAtConfigs_;  // the person's own; new groups are added
    // By the Order of the bones, because eyes must be turned after the head.
    std::map<int, CharacterLookAt> lookAts_;
    std::map<int, CharacterBoneRotator> boneRotators_;
};
