#include "cloth.h"

#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"

#include <cmath>

namespace {
// A copy of the picture that tiles, and has mipmaps so that it doesn't flicker when it is small.
// Everything with the same picture shares it. Pictures with levels are returned as they are,
// because they already tile.
SharedTexture MakeSeamless(const SharedTexture& picture) {
    struct Copy {
        std::weak_ptr<const Texture> picture;
        std::size_t contents;
        std::weak_ptr<const Texture> seamless;
    };
    static std::vector<Copy> copies;
    std::erase_if(copies, [](const Copy& copy) { return copy.seamless.expired(); });
    for (const Copy& copy : copies)
        if (copy.picture.lock() == picture && copy.contents == picture->ContentsId())
            return copy.seamless.lock();
    Renderer* const renderer = Renderer::Current();
    if (!renderer || picture->HasLevels()) return picture;
    const auto made =
        std::make_shared<Target>(picture->Width(), picture->Height(), TargetOptions{.tiles = true});
    renderer->Copy(*picture, *made);
    copies.push_back({picture, picture->ContentsId(), made});
    return made;
}

Vector2 RotateBy(Vector2 v, ShaderValue turn) {
    return {v.x * turn.y - v.y * turn.x, v.x * turn.x + v.y * turn.y};
}
}  // namespace

Cloth::Cloth(const SharedMaterial& material) {
    if (!material || !material->MainTexture()) return;
    from = material;
    if (const auto* const own = material->Find("tiling")) tiling = own->value;
    if (const auto* const own = material->Find("turn")) turn = own->value;
}

Vector2 Cloth::TextureCoordinateOf(const ClothPoint& point) const {
    Vector2 across = RotateBy({tiling.x, 0}, turn);
    const Vector2 down = RotateBy({0, tiling.y}, turn);
    if (point.repeatsAround > 0) {
        Vector2 whole{std::round(across.x * point.repeatsAround),
                      std::round(across.y * point.repeatsAround)};
        if (whole == Vector2{}) whole.x = 1;
        across = whole / point.repeatsAround;
    }
    return across * point.position.x + down * point.position.y + Vector2{tiling.z, tiling.w};
}

std::shared_ptr<const Material> Cloth::Paint(const Material& lit) const {
    const auto paint = std::make_shared<Material>(lit);
    paint->Set("cloth", MakeSeamless(from->MainTexture()));
    if (const auto* const shine = from->Find("shine")) paint->Set("shine", shine->texture);
    for (const char* const name : {"reflective", "reflectionPower", "luminanceInOut"})
        if (const auto* const own = from->Find(name)) paint->Set(name, own->value);
    return paint;
}
