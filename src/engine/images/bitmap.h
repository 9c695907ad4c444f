// Pixels in memory: the top row first, red in the lowest byte, premultiplied by their alpha.
#pragma once
#include <cstdint>
#include <expected>
#include <string>
#include <string_view>
#include <vector>

struct Bitmap {
    int width = 0, height = 0;
    std::vector<std::uint32_t> pixels;

    Bitmap() = default;
    Bitmap(int width, int height, std::uint32_t fill = 0)
        : width(width), height(height), pixels(std::size_t(width) * std::size_t(height), fill) {}
    std::uint32_t& At(int x, int y) { return pixels[std::size_t(y) * std::size_t(width) + x]; }
    std::uint32_t At(int x, int y) const { return pixels[std::size_t(y) * std::size_t(width) + x]; }
};

// Reads a PNG or JPEG file. Safe with files from strangers: a few bytes can hold a huge picture, so
// pictures with more than maxPixels pixels aren't unpacked.
std::expected<Bitmap, std::string> ReadImage(std::string_view bytes, int maxPixels = 8192 * 8192);
std::string WritePng(const Bitmap& image);

// Halves the width and the height. Both must be even.
Bitmap Halve(const Bitmap& image);
