// A small window that nobody sees, for tests that read pixels back.
#pragma once
#include "engine/draw/draw_list.h"
#include "engine/draw/image.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/draw/window.h"

#include <gtest/gtest.h>

// One unit is one pixel, and the lower left corner is the origin.
inline View FlatView(float width, float height) {
    return {Matrix::From({width / 2, height / 2, -10}),
            Projection::Flat(width, height, 1, 100),
            {0, 0, width, height}};
}

struct OffScreen : testing::Test {
    static constexpr int size = 64;

    // Pixels are counted from the lower left corner, as everything else.
    static std::uint32_t PixelAt(const Image& image, int x, int y) {
        return image.At(x, image.height - 1 - y);
    }

    Window window{"Test", size, size, WindowPlace::OffScreen};
    Renderer renderer;
    DrawList list;
    Texture white{Image(1, 1, 0xFFFFFFFF)};

    OffScreen() { list.Start(FlatView(size, size)); }

    Image Draw(const Colour& background = {0, 0, 0, 1}) {
        renderer.Draw(list, nullptr, &background);
        return window.Read();
    }
};
