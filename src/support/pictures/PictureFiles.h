// Reads the folder of the player's pictures. Nothing there is ever changed.
#pragma once
#include "engine/images/bitmap.h"
#include "foundation/values/vector.h"

#include <optional>

namespace support {
bool IsPictureName(const std::string& file);  // by its extension

struct PictureFolder {
    std::vector<std::string> folders;   // names in alphabetical order
    std::vector<std::string> pictures;  // names, the newest first
};
// The error contains the path and the reason, such as missing access rights.
std::expected<PictureFolder, std::string> ReadPictureFolder(const std::string& path);

// The scale that reduces the longer side to max; 1 if the picture is smaller.
float GetScaleFactor(int max, Vector2 dimensions);
// Reads a picture, and shrinks it if its longer side exceeds this length. Returns nothing unless it
// is a PNG or JPEG file of a sensible size. May be called on any thread.
std::optional<Bitmap> ReadPicture(const std::string& path, int longestSide);
}  // namespace support
