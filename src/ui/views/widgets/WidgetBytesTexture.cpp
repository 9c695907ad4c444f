#include "WidgetBytesTexture.h"

#include "engine/canvas/image.h"
#include "engine/draw/texture.h"
#include "engine/files/roots.h"
#include "engine/images/bitmap.h"
#include "engine/node/node.h"
#include "foundation/files/file_directory.h"
#include "foundation/log/log.h"

namespace {
constexpr LogCategory bytesTextureLog{"WidgetBytesTexture"};

std::shared_ptr<const Texture> ReadTexture(const std::string& path) {
    const auto file = FileDirectory(fileRoots.content).GetFile(path);
    const auto bytes = file ? file->ReadAllBytes() : std::unexpected(file.error());
    const auto image = bytes ? ReadImage(*bytes) : std::unexpected(bytes.error());
    if (image) return std::make_shared<Texture>(*image);
    Log::Error(bytesTextureLog, "{0}: {1}", path, image.error());
    return nullptr;
}
}  // namespace

void WidgetBytesTexture::Members(MemberList& m) { m("texture", texture_, "A path below content/"); }

void WidgetBytesTexture::OnEnabled() {
    if (texture_.empty()) return;
    if (TextureImage* const image = Owner().Find<TextureImage>())
        image->texture = ReadTexture(texture_);
}

void WidgetBytesTexture::OnDisabled() {
    if (TextureImage* const image = Owner().Find<TextureImage>()) image->texture = nullptr;
}
