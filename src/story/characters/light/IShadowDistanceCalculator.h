// Calculates the distance from a light to the farthest person in front of the camera.
#pragma once

class Node;

struct IShadowDistanceCalculator {
    virtual ~IShadowDistanceCalculator() = default;
    virtual void UpdateVellumShadowDistance(Node& light) = 0;
};
