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
    bool isSubject = true;  // false: it's only there to show the others on it, and may be cut off
};

inline constexpr int iconSize = 256;
Bitmap DrawIcon(const std::vector<IconThing>& things);
