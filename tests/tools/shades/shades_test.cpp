#include "tools/shades/shade_maker.h"

#include <gtest/gtest.h>

// The share of the light that reaches a pixel of the floor, below a square plate at this height.
// The floor is one metre wide, the plate half a metre.
static float LeftAt(float height, int x, int y) {
    const FlatSurface floor{Matrix::From({}, Quaternion::FromAngles({90, 0, 0})), {1, 1}, 40, 40};
    const Vector3 a{-0.25f, height, -0.25f}, b{0.25f, height, -0.25f}, c{0.25f, height, 0.25f},
        d{-0.25f, height, 0.25f};
    return RemainingLight(floor, {a, b, c, a, c, d})[std::size_t(y) * 40 + std::size_t(x)];
}

TEST(Shades, AreSofterBelowHigherThings) {
    EXPECT_LT(LeftAt(0.01f, 20, 20), 0.3f);
    EXPECT_FLOAT_EQ(LeftAt(0.01f, 2, 2), 1);
    EXPECT_GT(LeftAt(0.5f, 20, 20), LeftAt(0.1f, 20, 20) + 0.2f);
    EXPECT_LT(LeftAt(0.5f, 8, 20), LeftAt(0.01f, 8, 20)) << "the shadow is wider";
    EXPECT_FLOAT_EQ(LeftAt(-0.1f, 20, 20), 1) << "things below the floor cast no shadow";
}

TEST(Shades, LampsShineOnWhatIsNear) {
    const FlatSurface wall{Matrix::From({0, 0, 1}), {2, 2}, 20, 20};
    const auto light = LampLight(wall, {{0, 0, 0.5f}, 1, 1});
    EXPECT_GT(light[10 * 20 + 10], 0.5f);
    EXPECT_LT(light[0], light[10 * 20 + 10] / 2);
    EXPECT_LE(LampLight(wall, {{0, 0, 1.5f}, 1, 1})[10 * 20 + 10], 0)
        << "the lamp is behind the wall";
}
