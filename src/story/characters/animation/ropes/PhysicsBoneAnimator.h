// Lets something hang and swing from a person, by a rope that nobody sees. It stands on the bone or
// the node from which the thing hangs, and turns it when the clips have posed her:
//
//   Left: { turn: [0, 0, 90], EarringBoneAnimator: {}, children: { Pearl: { turn: [0, 0, -90], … }
//   } }
//
// One axis of the node is laid along the rope. It has to be upright at rest, hence the turns.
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
    static inline bool swings = true;  // all of them; otherwise they keep the pose of the clips

    RopeDebugMode debugMode = RopeDebugMode::None;
    std::vector<Ref<Node>> followBones;  // that hang from this one, in their order
    Ref<Node> simulationRootSpace;       // none: the rope hangs in the world
    float ropeLength = 0.15f;            // metres; follow bones say it themselves
    Vector3 ropeGravity{0, -0.25f, 0};
    float ropeLengthMultiplier = 3.5f;          // longer ropes swing more slowly
    float maxDistBeforeIgnoreVelocity = 0.01f;  // in a step: whoever jumps doesn't fling it
    float xzResetForce = 0;

    void Members(MemberList& m) override;
    void OnFixedStep() override;
    void OnUpdate() override;
    void OnDisabled() override;

    void PostProcessAnimation() override;
    // The names of the bones that follow, looked for in the tree around this one.
    void CopyValuesFrom(Node& newCharacterRoot, Component& other) override;

    int Points() const { return ropeSimulation_ ? ropeSimulation_->Segments() : 0; }

protected:
    virtual void AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) = 0;
    // Lays the axis along the rope, up or down as it rests.
    void AlignAxis(const CharacterCodeBoneInfo& bone, Vector3 axis, Vector3 atRest,
                   Vector3 worldDir) const;

private:
    void Init();
    void JoinPerson();
    void Rest() const;
    Turn Heading() const;
    void DrawLine();
    void DrawDebugDir();
    void ShowLine(std::vector<Vector3> places);

    Ref<CharacterAnimator> animator_;  // of whoever it hangs from
    std::unique_ptr<RopeSimulation> ropeSimulation_;
    std::vector<CharacterCodeBoneInfo> boneInfos_;  // of this bone, and of those that follow
};

class EarringBoneAnimator : public PhysicsBoneAnimator {
    void AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) override;
};

class HandbagBoneAnimator : public PhysicsBoneAnimator {
    void AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) override;
};

// Only so far, and only in part.
class PonytailBoneAnimator : public PhysicsBoneAnimator {
public:
    // Degrees about an axis of its parent: how far back, and how far ahead.
    Vector3 clampxRot{0, 35, 0}, clampyRot{35, 35, 0}, clampzRot{35, 35, 0};
    float blend = 0.5f;  // between how it rests and where the rope is

    void Members(MemberList& m) override;
    Turn ClampRotation(const Turn& turn) const;

private:
    void AlignBoneDirection(const CharacterCodeBoneInfo& bone, Vector3 worldDir) override;
};

// Holds a node as it was when it came, whatever clips do.
class CharacterBoneOverride : public Component, public ICharacterAnimationPostProcessor {
public:
    void OnCreated() override;
    void PostProcessAnimation() override;

private:
    Vector3 position_, scale_;
    Turn rotation_;
};
