#include "SmoothNoise.h"

#include "foundation/random/noise.h"
#include "foundation/values/vector.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// The height that a corner of the grid adds at this offset from it: a slope in a random direction.
static float HeightFromCorner(int cornerX, int cornerY, Vector2 fromCorner) {
    constexpr float fullTurn = 2 * std::numbers::pi_v<float>;
    const std::uint32_t corner =
        NoiseRNGMath::Value(std::uint32_t(cornerX), std::uint32_t(cornerY));
    const float direction = float(NoiseRNGMath::GetDoubleFromUint(corner)) * fullTurn;
    return Dot({cosf(direction), sinf(direction)}, fromCorner);
}

static float Eased(float t) { return t * t * t * (t * (t * 6 - 15) + 10); }

float SmoothNoise(double x, double y) {
    const double left = floor(x), low = floor(y);
    const Vector2 in{float(x - left), float(y - low)};
    const auto lift = [&](int right, int up) {
        return HeightFromCorner(int(left) + right, int(low) + up,
                                in - Vector2{float(right), float(up)});
    };
    const float across = Eased(in.x);
    const float value = LerpNoClamp(LerpNoClamp(lift(0, 0), lift(1, 0), across),
                                    LerpNoClamp(lift(0, 1), lift(1, 1), across), Eased(in.y));
    return std::clamp(0.5f + value * std::numbers::sqrt2_v<float> / 2, 0.0f, 1.0f);
}
