// Finds parts that the grid has torn or the simplification has dented.
#pragma once
#include "shape_source.h"

// Compares the finished mesh with the exact shapes. If a part differs visibly, throws an error that
// begins with the file and the line.
void CheckMesh(const ShapeSource& source, const MeshFile& mesh);
