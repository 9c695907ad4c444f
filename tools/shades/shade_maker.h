// Computes how much light from all around reaches a flat surface behind things, and how much a lamp
// adds.
#pragma once
#include "foundation/values/matrix.h"
#include "foundation/values/vector.h"

#include <vector>

// Faces along its own -z, like sprites. The first row of pixels is the top one.
struct FlatSurface {
    Matrix transform;
    Vector2 size;
    int width = 0, height = 0;  // pixels
};

// triangles has three corners for each triangle, in the same space as the surface. Returns a value
// for each pixel; 1 is full light.
std::vector<float> RemainingLight(const FlatSurface& surface,
                                  const std::vector<Vector3>& triangles);

struct Lamp {
    Vector3 position;
    float reach = 1, strength = 1;
};
std::vector<float> LampLight(const FlatSurface& surface, const Lamp& lamp);
