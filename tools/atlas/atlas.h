// Pictures packed into pages that the game loads as they are.
#pragma once
#include "engine/images/atlas_table.h"

struct Atlas {
    AtlasTable table;
    std::string pages;              // the strips of all pages
    std::vector<std::string> read;  // including pictures on which others are drawn
};

struct PictureSource {
    std::string path;  // "parts/badge.svg" is named "badge"
    std::string file;
};

// Throws errors that name the file or the picture.
Atlas DrawAtlas(const std::vector<PictureSource>& pictures);
