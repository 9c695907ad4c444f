// How far shadows have to reach so that all people have theirs.
#pragma once

class Node;

struct IShadowDistanceCalculator {
    virtual ~IShadowDistanceCalculator() = default;
    virtual void UpdateVellumShadowDistance(Node& light) = 0;
};
