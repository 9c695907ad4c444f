#include "texture_loader.h"

#include "engine/images/bitmap.h"
#include "foundation/files/file_system.h"

std::expected<std::shared_ptr<Texture>, std::string> LoadTexture(const std::string& filePath,
                                                                 MipMaps mipMaps) {
    const auto bytes = FileSystem::ReadAllBytes(filePath);
    if (!bytes) return std::unexpected(bytes.error());
    auto image = ReadImage(*bytes);
    if (!image) return std::unexpected(filePath + ": " + image.error());
    std::vector<Bitmap> levels{std::move(*image)};
    while (mipMaps == MipMaps::Yes && levels.back().width % 2 == 0 && levels.back().height % 2 == 0)
        levels.push_back(Halve(levels.back()));
    return levels.size() > 1 ? std::make_shared<Texture>(levels)
                             : std::make_shared<Texture>(levels.front());
}
