// Draws things from shape files as an icon, always in the same light, with a soft shadow below. A
// part called "cord" may extend beyond the picture.
#pragma once
#include "engine/images/bitmap.h"
#include "engine/models/mesh_file.h"
#include "foundation/values/matrix.h"

#include <map>

struct IconThing {
    MeshFile mesh;
    std::map<std::string, Colour> colours;  // in place of those in its file
    Matrix transform;                       // as in a room: its front faces -z
    float mayBeCutOffBelow = -1e9f;         // a height in metres; the picture shows all above it
};

inline constexpr int iconSize = 256;
Bitmap DrawIcon(const std::vector<IconThing>& things);
