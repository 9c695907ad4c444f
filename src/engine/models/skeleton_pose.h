// What clips say of bones: values that can be mixed before anything is moved.
#pragma once
#include "mesh_file.h"

struct BonePose {
    Turn turn;
    Vector3 move;    // away from where it rests
    float said = 0;  // how much of it is said at all, from 0 to 1
};
using SkeletonPose = std::vector<BonePose>;  // one for each bone of the model

// The time may lie behind the end: clips that loop go on from their beginning, others stay there.
BonePose PoseAt(const SkeletonClip::Track& track, const SkeletonClip& clip, double time);
// Empty when the clip says nothing of the mouth at that time.
std::string MouthAt(const SkeletonClip& clip, double time);

// From one pose to another.
BonePose Mix(const BonePose& from, const BonePose& to, float share);
// Over what is there already.
void Lay(const BonePose& over, float weight, BonePose& under);
