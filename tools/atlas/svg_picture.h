// A picture drawn from its SVG source, with what the source says about its behaviour.
#pragma once
#include "engine/draw/atlas_table.h"
#include "engine/draw/bitmap.h"

#include <string>

struct SvgPicture {
    AtlasPicture form;  // without name and pieces
    Bitmap image;
};

// Throws with the file's name and what is wrong with it. At scale 2 a unit is two pixels wide.
SvgPicture DrawSvg(const std::string& file, int scale);
