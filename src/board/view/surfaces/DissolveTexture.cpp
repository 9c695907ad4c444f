#include "DissolveTexture.h"

#include "engine/draw/texture.h"
#include "engine/images/bitmap.h"
#include "foundation/random/noise.h"

#include <cmath>

// Smooth noise from 0 to 1, which repeats after period steps.
static float SmoothNoise(float x, float y, int period) {
    const auto soft = [](float part) { return part * part * (3 - 2 * part); };
    const auto at = [period](int column, int row) {
        const int place = row % period * period + column % period;
        return float(NoiseRNGMath::GetDoubleFromUint(NoiseRNGMath::Value(std::uint32_t(place), 7)));
    };
    const int column = int(x), row = int(y);
    const float across = soft(x - float(column)), up = soft(y - float(row));
    return std::lerp(std::lerp(at(column, row), at(column + 1, row), across),
                     std::lerp(at(column, row + 1), at(column + 1, row + 1), across), up);
}

SharedTexture DissolveTexture(int size) {
    static std::weak_ptr<const Texture> made;
    if (SharedTexture known = made.lock()) return known;
    constexpr int clouds = 15;
    Bitmap image(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const float scale = float(clouds) / float(size);
            const float value = SmoothNoise(float(x) * scale, float(y) * scale, clouds);
            image.At(x, y) = std::uint32_t(value * 255) * 0x01010101u;
        }
    const auto texture = std::make_shared<const Texture>(image);
    made = texture;
    return texture;
}
