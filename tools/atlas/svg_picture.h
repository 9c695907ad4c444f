// A picture drawn from its SVG source, with what the source says about its behaviour.
#pragma once
#include "engine/images/atlas_table.h"
#include "engine/images/bitmap.h"

#include <string>
#include <vector>

struct SvgPicture {
    AtlasPicture form;  // without pieces; a layer has its own name, the whole picture none
    Bitmap image;
    std::vector<std::string> below;  // the files of other pictures on which it is drawn
};

// The whole picture comes first. Then, each by itself, the layers with a pivot: a circle
// "arm-pivot" for the layer "arm". They are elements of the same size, so they lie where they are
// drawn. Throws with the file's name and what is wrong with it. At scale 2 a unit is two pixels
// wide.
std::vector<SvgPicture> DrawSvg(const std::string& file, int scale = 1);
