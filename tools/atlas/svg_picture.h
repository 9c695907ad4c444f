// A picture drawn from its SVG source, with what the source says about its behaviour.
#pragma once
#include "engine/images/atlas_table.h"
#include "engine/images/bitmap.h"

#include <string>
#include <vector>

struct SvgPicture {
    AtlasPicture form;  // without pieces; only layers have a name
    Bitmap image;
    std::vector<std::string> basePictures;  // other pictures on which it is drawn
    int largeScale = 1;                     // above 1 if it also needs a larger copy
};

// Returns the whole picture first, then each layer with a pivot, which is a circle "arm-pivot" for
// the layer "arm". If you show a layer in an element of the whole picture's size, it appears where
// it was drawn. Throws errors that name the file. At scale 2, a unit is two pixels wide.
std::vector<SvgPicture> DrawSvg(const std::string& file, int scale = 1);
