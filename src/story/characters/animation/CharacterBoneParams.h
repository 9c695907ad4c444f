// How to turn code bones after the clips have posed them. BoneId is a group, such as "head" or
// "eye". Except in LookAtConfig, it may also be one of the group's bones.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/curve.h"
#include "foundation/values/vector.h"
#include "story/locations/ValueRecords.h"

#include <memory>

// Turns bones towards a target. All bones of the group share this; they stop when Target is
// cleared.
struct CharacterLookAtParams {
    std::string BoneId;
    Ref<Node> Target;
    Vector3 TargetOffset;    // in world space
    float Weight = 1;        // fraction of the turn from the rest pose to the target
    float BlendTime = 0.2f;  // seconds for turning to the target, and for turning back
    bool TriggerBlink = false;
    Curve AnimationCurve;  // of the turn to the target, from 0 to 1
};

// How far a group may turn away from its rest pose.
struct LookAtConfig {
    std::string BoneId;
    float MinDirectionDotP = 0.6f;  // cosine of half the largest angle
    void Members(MemberList& m);
};

// Holds bones at a fixed rotation, whatever the clips do.
struct CharacterBoneRotatorParams {
    std::string BoneId;
    JsonSerializableQuaternion TargetLocalRotation = Quaternion();
    float BlendSpeed = 2.5f;  // only for old documents; it always takes a second
    void Members(MemberList& m);
};
