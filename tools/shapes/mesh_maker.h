// Turns solids into triangles.
#pragma once
#include "shape_source.h"

// Makes everything in the file. Throws errors with file and line, like ReadShapes.
MeshFile MakeMesh(const ShapeSource& source);
