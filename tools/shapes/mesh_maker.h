// Turns solids into triangles.
#pragma once
#include "shape_source.h"

// All that the file holds. Throws like ReadShapes when a part has nothing to show.
MeshFile MakeMesh(const ShapeSource& source);
