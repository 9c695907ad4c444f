/*
 * Swaps what is drawn for test patterns, in two ways. Sprites that show only their picture get a
 * shader that computes the pattern, while textures named in a material are replaced by generated
 * ones of equal size. Those are made on first use and kept in a map, so later calls share them.
 */
#include "DebugTexture.h"

#include "engine/draw/cameras/sprite.h"
#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "engine/node/node.h"

#include <algorithm>

namespace {
// Pictures share their pages with many others, so a shader colours them instead.
constexpr const char *pixelsOfPicture = "PixelsOfPicture", *levelsOfPicture = "LevelsOfPicture";

// Pixels whose coordinates add up to an even number are white, the others grey: (2, 1) gives 3, so
// grey. Multiplying by the alpha of c keeps the picture's outline.
const char* const pixelsCode = R"(
vec4 Shade(vec4 c) {
    ivec2 pixel = ivec2(uv.xy * vec2(textureSize(picture, 0).xy));
    return vec4(vec3((pixel.x + pixel.y) % 2 == 0 ? 1. : .5) * c.a, c.a);
}
)";

// Half the log2 of a squared length is the log2 of the length: 4 picture pixels for each screen
// pixel give .5 * log2(16) = 2, which is orange. The limits lie at halves, so the nearest level
// decides.
const char* const levelsCode = R"(
vec4 Shade(vec4 c) {
    vec2 pixel = uv.xy * vec2(textureSize(picture, 0).xy), across = dFdx(pixel), down = dFdy(pixel);
    float level = .5 * log2(max(dot(across, across), dot(down, down)));
    vec3 colour = level < .5 ? vec3(0, 1, 0) : level < 1.5 ? vec3(1, .92, .016)
                : level < 2.5 ? vec3(1, .5, 0) : vec3(1, 0, 0);
    return vec4(colour * c.a, c.a);
}
)";

// Alternates grey and white pixels.
std::vector<Bitmap> Checkerboard(int width, int height) {
    Bitmap image(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) image.At(x, y) = (x + y) % 2 ? 0xFF808080 : 0xFFFFFFFF;
    return {std::move(image)};
}

// Green, yellow, orange and red. The redder, the smaller the mesh is drawn.
std::vector<Bitmap> ColouredLevels(int width, int height) {
    std::vector<Bitmap> levels;
    // From the top, the bytes are alpha, blue, green and red: 0xFF04EBFF is the yellow that the
    // shader writes as (1, .92, .016).
    for (const std::uint32_t colour : {0xFF00FF00, 0xFF04EBFF, 0xFF0080FF, 0xFF0000FF}) {
        levels.emplace_back(width, height, colour);
        // Small sizes end early: 2 x 2 has only two levels. A narrow side stays at 1 while the
        // other one shrinks, as in 4 x 1, 2 x 1, 1 x 1.
        if (width == 1 && height == 1) break;
        width = std::max(width / 2, 1);
        height = std::max(height / 2, 1);
    }
    return levels;
}

// False for sprites with their own shader, because they don't only show the picture. Also false for
// additive light: drawn as a solid pattern, it would hide what is behind it.
bool ShowsPictureAlone(const Sprite& sprite) {
    if (!sprite.picture || sprite.blend == Blend::Add) return false;
    if (!sprite.material) return true;
    const std::string& shader = sprite.material->Shader();
    // The debug shaders count as plain too, so a second call can switch a sprite to the other
    // mode.
    return shader == pixelsOfPicture || shader == levelsOfPicture;
}
}  // namespace

void DebugTexture::AddShaders() {
    AddShader(pixelsOfPicture, pixelsCode);
    AddShader(levelsOfPicture, levelsCode);
}

int DebugTexture::ApplyDebugTexture(Node& node, Mode shows) {
    int count = 0;
    for (IDrawsWithMaterial* const drawn : node.FindAllBelow<IDrawsWithMaterial>()) {
        if (auto* const sprite = dynamic_cast<Sprite*>(drawn);
            sprite && ShowsPictureAlone(*sprite)) {
            drawn->OwnMaterial().SetShader(shows == Mode::Levels ? levelsOfPicture
                                                                 : pixelsOfPicture);
            ++count;
        }
        for (const char* const name : {"picture", "paper"}) {
            // Fetched again for each name, because OwnMaterial is called between the two.
            const SharedMaterial& used = drawn->UsedMaterial();
            const auto* const value = used ? used->Find(name) : nullptr;
            if (!value || !value->texture) continue;
            const SharedTexture& shown =
                Get(value->texture->Width(), value->texture->Height(), shows);
            drawn->OwnMaterial().Set(name, shown);
            // Counts replacements, not nodes: a material with both names adds 2.
            ++count;
        }
    }
    return count;
}

const SharedTexture& DebugTexture::Get(int width, int height, Mode shows) {
    // A new key starts with a null pointer, which is filled below. References into a std::map stay
    // valid when other sizes are added.
    SharedTexture& texture = textures_[{width, height, shows}];
    if (!texture)
        texture = std::make_shared<Texture>(shows == Mode::Levels ? ColouredLevels(width, height)
                                                                  : Checkerboard(width, height));
    return texture;
}
