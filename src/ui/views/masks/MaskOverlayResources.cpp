/*
 * Creates the pictures and materials that masks and veils are drawn with. The materials refer to
 * their shaders by name, so the names here must match those in AddShaders(). The discs are
 * calculated pixel by pixel instead of being loaded.
 */
#include "MaskOverlayResources.h"

#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "foundation/values/vector.h"

#include <algorithm>

// Holes are white, and the rest of a mask is either transparent or medium grey. The veil's shader
// works with both.
void MaskOverlayResources::AddShaders() {
    AddShader("MaskOverlay_OverlayBlob", "vec4 Shade(vec4 c) { return c; }");
    AddShader("MaskOverlay_NoVertexColor", "vec4 Shade(vec4 c) { return texture(picture, uv); }");
    // An opaque white hole gives 2 * 1 - 1 = 1, so the veil vanishes there. Opaque medium grey
    // gives 2 * 0.5 - 1 = 0, and so does a transparent pixel, so the veil stays whole.
    AddShader("MaskOverlay", R"(
uniform float _openness;
vec4 Shade(vec4 c) {
    vec4 mask = texture(picture, uv);
    return tint * (1 - _openness * clamp(2 * mask.r - mask.a, 0, 1));
})");
}

static SharedTexture DrawSoftDisc(float softRim) {
    constexpr int side = 64;
    constexpr float radius = side / 2;
    Bitmap disc(side, side);
    for (int i = 0; i < side * side; ++i) {
        const Vector2 fromMiddle(float(i % side) + 0.5f - radius, float(i / side) + 0.5f - radius);
        // Rises from 0 at the rim to 1 at softRim pixels further in, and the next line smooths
        // both ends. With a softRim of 5, a pixel 2.5 inside the rim has the part 0.5 and the
        // alpha 128.
        const float part = std::clamp((radius - Length(fromMiddle)) / softRim, 0.0f, 1.0f);
        const auto alpha = std::uint32_t(255 * part * part * (3 - 2 * part) + 0.5f);
        // The multiplication copies alpha into all four bytes: 0x80 becomes 0x80808080.
        disc.pixels[std::size_t(i)] = alpha * 0x01010101;  // premultiplied alpha
    }
    return std::make_shared<Texture>(disc);
}

SharedTexture MaskOverlayResources::LoadBlobTexture_verySmooth() { return DrawSoftDisc(13); }
SharedTexture MaskOverlayResources::LoadBlobTexture() { return DrawSoftDisc(5); }
SharedTexture MaskOverlayResources::LoadDebugTexture() {
    return std::make_shared<Texture>(Bitmap(1, 1, 0xFFFFFFFF));
}

SharedMaterial MaskOverlayResources::LoadBlobMaterial() {
    return std::make_shared<Material>("MaskOverlay_OverlayBlob");
}
SharedMaterial MaskOverlayResources::LoadBlobMaterial_works_NovertexColor() {
    return std::make_shared<Material>("MaskOverlay_NoVertexColor");
}
SharedMaterial MaskOverlayResources::LoadOverlayMaterial() {
    auto veil = std::make_shared<Material>("MaskOverlay");
    veil->Set("_openness", 1);
    return veil;
}
