// Pictures that aren't in any atlas, read from files below content/: "Gallery/postcard.jpg".
#pragma once
#include "engine/draw/texture.h"

#include <memory>
#include <string>

// All who show the same file share it, and it goes with the last of them. None, and one line in the
// log, when it can't be shown.
std::shared_ptr<const Texture> FindSharedTexture(const std::string& path);
// One that nobody else has.
std::shared_ptr<const Texture> ReadOwnTexture(const std::string& path, TextureEdge edge);
// For those who check content: there is no such file.
bool IsTextureMissing(const std::string& path);
