// Draws things out of shape files as a small picture: always from the same angle, in the same
// light, with a soft shade below. A part called "cord" may leave the picture.
#pragma once
#include "engine/images/bitmap.h"
#include "engine/models/mesh_file.h"
#include "foundation/values/matrix.h"

#include <map>

struct IconThing {
    MeshFile mesh;
    std::map<std::string, Colour> colours;  // others than those of its file
    Matrix place;                           // as it stands in a room: its front looks along -z
    bool isMeant = true;                    // others are only drawn as far as they fit in
};

inline constexpr int sideOfIcon = 256;
Bitmap DrawIcon(const std::vector<IconThing>& things);
