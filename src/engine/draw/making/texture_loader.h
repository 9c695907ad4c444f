// Loads textures from files that don't belong to the program, such as photos.
#pragma once
#include "engine/draw/texture.h"

#include <expected>
#include <string>

enum class MipMaps { No, Yes };  // smaller copies, for pictures that are shown smaller

std::expected<std::shared_ptr<Texture>, std::string> LoadTexture(const std::string& filePath,
                                                                 MipMaps mipMaps = MipMaps::No);
