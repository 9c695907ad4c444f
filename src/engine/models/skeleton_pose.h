// A bone's pose in a clip. Poses can be mixed before any node is moved.
#pragma once
#include "mesh_file.h"

struct BonePose {
    Quaternion rotation;
    Vector3 offset;       // offset from the rest position
    float influence = 0;  // how strongly clips set this bone, from 0 (not at all) to 1
};
using SkeletonPose = std::vector<BonePose>;  // one for each bone of the model

// The time may be past the end: clips that loop start again, others stay at their end.
BonePose PoseAt(const SkeletonClip::Track& track, const SkeletonClip& clip, double time);
// Empty if the clip never sets the mouth.
std::string MouthAt(const SkeletonClip& clip, double time);

// Blends from one pose to another.
BonePose Mix(const BonePose& from, const BonePose& to, float share);
// Blends a pose over the one below it.
void BlendOver(const BonePose& over, float weight, BonePose& under);
