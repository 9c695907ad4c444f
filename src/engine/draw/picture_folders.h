// All pictures of a folder of the program's atlases, sorted by name. "parts" are those without one.
#pragma once
#include <string_view>
#include <vector>

struct Picture;

std::vector<const Picture*> PicturesIn(std::string_view folder);
