// What others ask of the bones that the program moves after the clips: "head", "eye". A group can
// also be named by one of its bones.
#pragma once
#include "engine/node/component.h"
#include "foundation/values/curve.h"
#include "foundation/values/vector.h"
#include "story/locations/ValueRecords.h"

#include <memory>

// Bones that turn towards something. All bones of the group share it: without its target they stop.
struct CharacterLookAtParams {
    std::string BoneId;
    Ref<Node> Target;
    Vector3 TargetOffset;    // in the world
    float Weight = 1;        // share of the way from the bone's rest
    float BlendTime = 0.2f;  // seconds, to get there and back
    bool TriggerBlink = false;
    Curve AnimationCurve;  // of the way there, from 0 to 1
};

// How far a group may turn away from its rest.
struct LookAtConfig {
    std::string BoneId;
    float MinDirectionDotP = 0.6f;  // product of both rotations: the cosine of half the angle
    void Members(MemberList& m);
};

// Bones that are held at a turn, over whatever else moves them.
struct CharacterBoneRotatorParams {
    std::string BoneId;
    JsonSerializableQuaternion TargetLocalRotation = Turn();
    float BlendSpeed = 2.5f;  // kept for documents that have it; it always takes a second
    void Members(MemberList& m);
};
