// The player's pictures as they lie in their folder. Nothing there is ever changed.
#pragma once
#include "engine/images/bitmap.h"
#include "foundation/values/vector.h"

#include <optional>

namespace support {
bool IsPictureName(const std::string& file);  // by its ending

struct PictureFolder {
    std::vector<std::string> folders;   // names in their order
    std::vector<std::string> pictures;  // names, the newest first
};
// Without rights there is a sentence that says so.
std::expected<PictureFolder, std::string> ReadPictureFolder(const std::string& path);

// What makes the longer side as long as that. Nothing is enlarged.
float GetScaleFactor(int max, Vector2 dimensions);
// A copy that is no longer than that. None unless it is a PNG or JPEG file of a sensible size. From
// any thread.
std::optional<Bitmap> ReadPicture(const std::string& path, int longestSide);
}  // namespace support
