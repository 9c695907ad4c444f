/*
 * Loads textures from the content folder and shares them by path. The cache holds weak pointers,
 * so it finds a texture only while someone still uses it and reads the file again afterwards.
 */
#include "SharedTextures.h"

#include "engine/files/roots.h"
#include "engine/images/bitmap.h"
#include "foundation/files/file_directory.h"
#include "foundation/log/log.h"

#include <map>

static std::expected<Bitmap, std::string> ReadFile(const std::string& path) {
    const auto file = FileDirectory(fileRoots.content).GetFile(path);
    const auto bytes = file ? file->ReadAllBytes() : std::unexpected(file.error());
    // An error from finding, reading or decoding the file is passed on, for the caller to log.
    return bytes ? ReadImage(*bytes) : std::unexpected(bytes.error());
}

std::shared_ptr<const Texture> ReadOwnTexture(const std::string& path, TextureEdge edge) {
    if (path.empty()) return nullptr;
    const auto image = ReadFile(path);
    if (image) return std::make_shared<Texture>(*image, edge);
    Log::Warning(LogCategory{"Toolkit"}, "{0}: {1}", path, image.error());
    return nullptr;
}

std::shared_ptr<const Texture> FindSharedTexture(const std::string& path) {
    static std::map<std::string, std::weak_ptr<const Texture>> shown;
    std::weak_ptr<const Texture>& known = shown[path];
    if (auto texture = known.lock()) return texture;
    auto texture = ReadOwnTexture(path, TextureEdge::Clamp);
    known = texture;
    // A failed path leaves no entry behind, so the next call tries the file again.
    if (!texture) shown.erase(path);
    return texture;
}

bool IsTextureMissing(const std::string& path) {
    // An empty path or an unset content root doesn't count as missing.
    if (path.empty() || fileRoots.content.empty()) return false;
    const auto file = FileDirectory(fileRoots.content).GetFile(path);
    return !file || !file->Exists();
}
