// Pictures packed into pages that the game loads as they are.
#pragma once
#include "engine/images/atlas_table.h"

struct Atlas {
    AtlasTable table;
    std::string pages;              // the strips of all pages
    std::vector<std::string> read;  // files, also of pictures on which others are drawn
};

struct PictureSource {
    std::string path;  // "parts/badge.svg" is named "badge"
    std::string file;
};

// Throws with the file's name and what is wrong with it.
Atlas DrawAtlas(const std::vector<PictureSource>& pictures);
