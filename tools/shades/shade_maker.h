// How much of the light from all around things keep from a flat surface, and what a lamp throws
// there.
#pragma once
#include "foundation/values/matrix.h"
#include "foundation/values/vector.h"

#include <vector>

// It faces along its own -z, as sprites do. Its first row is the upper one.
struct FlatSurface {
    Matrix place;
    Vector2 size;
    int width = 0, height = 0;  // of the picture of its light
};

// Three corners for each triangle, in the same space as the surface. 1 is all light.
std::vector<float> LightLeft(const FlatSurface& surface, const std::vector<Vector3>& triangles);

struct Lamp {
    Vector3 place;
    float reach = 1, strength = 1;
};
std::vector<float> LightThrown(const FlatSurface& surface, const Lamp& lamp);
