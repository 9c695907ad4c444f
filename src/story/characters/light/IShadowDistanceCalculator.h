// Calculates how far shadows must reach to cover all people in front of the camera.
#pragma once

class Node;

struct IShadowDistanceCalculator {
    virtual ~IShadowDistanceCalculator() = default;
    virtual void UpdateVellumShadowDistance(Node& light) = 0;
};
