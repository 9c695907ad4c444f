// Makes something hang from a person and swing, on an invisible rope. Put this on the bone or the
// node from which the thing hangs. It turns this node after the clips have posed the person:
//
//   Left: { turn: [0, 0, 90], EarringBoneAnimator: {}, children: {
//       Pearl: { turn: [0, 0, -90], … } } }
//
// One axis of the node is laid along the rope. It must be vertical at rest, hence the turns.
#pragma once
#include "RopeSimulation.h"
#include "foundation/records/members.h"
#include "story/characters/animation/CharacterBones.h"
#include "story/characters/animation/ICharacterAnimationPostProcessor.h"
#include "story/characters/model/VisualCharacterElement.h"

#include <memory>

class CharacterAnimator;

NAMED_ENUM(RopeDebugMode, None, RopeLine, EarringDir)

class PhysicsBoneAnimator : public Component,
                            public ICharacterAnimationPostProcessor,
                            public ICustomMergeVisualCharacterElement {
public:
    static inline bool swingingEnabled = true;  // false: everything on ropes stays at rest

    RopeDebugMode debugMode = RopeDebugMode::None;
    std::vector<Ref<Node>> followBones;  // the bones that hang from this one, in order
    Ref<Node> simulationRootSpace;       // null: the rope hangs in world space
    float ropeLength = 0.15f;            // metres; computed if there are followBones
    Vector3 ropeGravity{0, -0.25f, 0};
    float ropeLengthMultiplier = 3.5f;          // with followBones: longer ropes swing more slowly
    float maxDistBeforeIgnoreVelocity = 0.01f;  // metres in a step; faster points lose their swing
    float xzResetForce = 0;

    void Members(MemberList& m) override;
    void OnFixedStep() override;
    void OnUpdate() override;
    void OnDisabled() override;

    void PostProcessAnimation() override;
    // Looks for the older component's bones by name in this one's tree.
    void CopyValuesFrom(Node& newCharacterRoot, Component& other) override;

    int Points() const { return ropeSimulation_ ? ropeSimulation_->Segments() : 0; }

protected:
    virtual void AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) = 0;
    // Lays the axis along the rope, pointing up or down as it does at rest.
    void AlignAxis(const CharacterCodeBoneInfo& bone, Vector3 axis, Vector3 atRest,
                   Vector3 worldDir) const;

private:
    void Init();
    void RegisterWithAnimator();
    void ResetBones() const;
    Quaternion Heading() const;
    void DrawLine();
    void DrawDebugDir();
    void ShowLine(std::vector<Vector3> places);

    Ref<CharacterAnimator> animator_;  // of the person from whom it hangs
    std::unique_ptr<RopeSimulation> ropeSimulation_;
    Quaternion lastHeading_;
    std::vector<CharacterCodeBoneInfo> boneInfos_;  // of this bone, and of those that follow
};

class EarringBoneAnimator : public PhysicsBoneAnimator {
    void AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) override;
};

class HandbagBoneAnimator : public PhysicsBoneAnimator {
    void AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) override;
};

// Follows the rope only in part, and within limits.
class PonytailBoneAnimator : public PhysicsBoneAnimator {
public:
    // How many degrees the bone may turn about the x, y and z axes of its parent. In each of these
    // vectors, x is the limit in the negative direction and y in the positive one; z is unused.
    Vector3 clampxRot{0, 35, 0}, clampyRot{35, 35, 0}, clampzRot{35, 35, 0};
    float blend = 0.5f;  // 0: at rest, 1: along the rope

    void Members(MemberList& m) override;
    Quaternion ClampRotation(const Quaternion& turn) const;

private:
    void AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) override;
};

// Keeps its node as it was when it was created, whatever clips do.
class CharacterBoneOverride : public Component, public ICharacterAnimationPostProcessor {
public:
    void OnCreated() override;
    void PostProcessAnimation() override;

private:
    Vector3 position_, scale_;
    Quaternion rotation_;
};
