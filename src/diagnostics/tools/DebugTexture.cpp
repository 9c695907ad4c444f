#include "DebugTexture.h"

#include "engine/draw/cameras/mesh_view.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "engine/node/node.h"

#include <algorithm>

namespace {
// Grey and white by turns.
std::vector<Bitmap> Checkerboard(int width, int height) {
    Bitmap image(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) image.At(x, y) = (x + y) % 2 ? 0xFF808080 : 0xFFFFFFFF;
    return {std::move(image)};
}

// Green, yellow, orange and red: the redder, the smaller the mesh is drawn.
std::vector<Bitmap> ColouredLevels(int width, int height) {
    std::vector<Bitmap> levels;
    for (const std::uint32_t colour : {0xFF00FF00, 0xFF04EBFF, 0xFF0080FF, 0xFF0000FF}) {
        levels.emplace_back(width, height, colour);
        if (width == 1 && height == 1) break;
        width = std::max(width / 2, 1);
        height = std::max(height / 2, 1);
    }
    return levels;
}
}  // namespace

void DebugTexture::ApplyDebugTexture(Node& node, Shows shows) {
    for (MeshView* const mesh : node.FindAllBelow<MeshView>())
        if (mesh->texture)
            mesh->texture = Get(mesh->texture->Width(), mesh->texture->Height(), shows);
}

const SharedTexture& DebugTexture::Get(int width, int height, Shows shows) {
    SharedTexture& texture = textures_[{width, height, shows}];
    if (!texture)
        texture = std::make_shared<Texture>(shows == Shows::Levels ? ColouredLevels(width, height)
                                                                   : Checkerboard(width, height));
    return texture;
}
