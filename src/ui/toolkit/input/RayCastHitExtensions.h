// What a ray from a point on the screen hits.
#pragma once
#include "engine/node/object.h"
#include "foundation/values/vector.h"

#include <algorithm>
#include <span>

class Node;

struct RayCastHit {
    Ref<Node> object;
    float distance = 0;
    Vector3 point;  // in world coordinates
};

struct RayCastHitExtensions {
    static void SortByDistance(std::span<RayCastHit> hits) {
        std::ranges::stable_sort(hits, {}, &RayCastHit::distance);
    }
};
