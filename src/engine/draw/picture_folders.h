// Returns the pictures in a folder of the program's atlases, sorted by name. "parts" stands for
// those without a folder.
#pragma once
#include <string_view>
#include <vector>

struct Picture;

std::vector<const Picture*> PicturesIn(std::string_view folder);
