// Textures from single files in content/, such as "Gallery/postcard.jpg".
#pragma once
#include "engine/draw/texture.h"

#include <memory>
#include <string>

// All callers with the same path share one texture, which is deleted with its last user. If the
// file can't be read, logs a warning and returns null.
std::shared_ptr<const Texture> FindSharedTexture(const std::string& path);
// Returns a texture that isn't shared.
std::shared_ptr<const Texture> ReadOwnTexture(const std::string& path, TextureEdge edge);
// For content checks: true if there's no such file.
bool IsTextureMissing(const std::string& path);
