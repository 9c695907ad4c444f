#include "off_screen.h"

namespace {
constexpr std::uint32_t red = 0xFF0000FF, black = 0xFF000000;
}

TEST_F(OffScreen, TexturesStandUprightInTheWindowAndInTargets) {
    Image quarters(2, 2, black);
    quarters.At(0, 0) = red;  // upper left
    const Texture texture(quarters);
    list.Quad({0, 0, 64, 64}, texture);
    const Image seen = Draw();
    EXPECT_EQ(PixelAt(seen, 2, 61), red);
    EXPECT_EQ(PixelAt(seen, 61, 2), black);

    const Target target(size, size);
    renderer.Draw(list, &target);
    EXPECT_EQ(PixelAt(target.Read(), 2, 61), red);
    list.Start(FlatView(size, size));
    list.Quad({0, 0, 64, 64}, target);
    EXPECT_EQ(Draw().pixels, seen.pixels);
}
