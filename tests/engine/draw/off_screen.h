// A small invisible window, for tests that read pixels back.
#pragma once
#include "engine/draw/draw_list.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/draw/window.h"
#include "engine/images/bitmap.h"

#include <gtest/gtest.h>

constexpr std::uint32_t red = 0xFF0000FF, green = 0xFF00FF00, blue = 0xFFFF0000, white = 0xFFFFFFFF,
                        black = 0xFF000000;

struct OffScreen : testing::Test {
    static constexpr int size = 64;

    Window window{"Test", size, size, WindowPlace::OffScreen};
    Renderer renderer;
    DrawList list;
    Texture plain{Bitmap(1, 1, white)};

    OffScreen() { list.Start(FlatView()); }

    // One unit is one pixel, and the lower left corner is the origin.
    static View FlatView() {
        return {Matrix::From({size / 2, size / 2, -10}),
                Projection::Orthographic(size, size, 1, 100),
                {0, 0, size, size}};
    }

    Bitmap Draw() {
        renderer.Draw(list, nullptr, Clear::Colour, {0, 0, 0, 1});
        return window.Read();
    }

    // x and y start at the lower left corner, as in FlatView.
    static std::uint32_t PixelAt(const Bitmap& image, int x, int y) {
        return image.At(x, image.height - 1 - y);
    }
};

// The largest difference between two pixels' channels.
inline int Difference(std::uint32_t a, std::uint32_t b) {
    int most = 0;
    for (int shift = 0; shift < 32; shift += 8)
        most = std::max(most, std::abs(int(a >> shift & 255) - int(b >> shift & 255)));
    return most;
}
