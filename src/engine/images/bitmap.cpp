#include "bitmap.h"

#include <cstring>
#include <memory>

#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 8192
#define STB_IMAGE_STATIC
#define STB_IMAGE_IMPLEMENTATION
#define STB_IMAGE_WRITE_STATIC
#define STB_IMAGE_WRITE_IMPLEMENTATION
#define STBI_WRITE_NO_STDIO
#pragma clang diagnostic push
#pragma clang diagnostic ignored "-Wunused-function"
#pragma clang diagnostic ignored "-Wmissing-field-initializers"
#include <stb/stb_image.h>
#include <stb/stb_image_write.h>
#pragma clang diagnostic pop

namespace {
// Calls with each channel and the pixel's alpha.
template <class Change> std::uint32_t ChangeColour(std::uint32_t pixel, Change change) {
    const std::uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    std::uint32_t changed = alpha << 24;
    for (int shift = 0; shift < 24; shift += 8)
        changed |= change(pixel >> shift & 255, alpha) << shift;
    return changed;
}
}  // namespace

std::expected<Bitmap, std::string> ReadImage(std::string_view bytes) {
    int width = 0, height = 0, channels = 0;
    const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> pixels(
        stbi_load_from_memory(reinterpret_cast<const stbi_uc*>(bytes.data()), int(bytes.size()),
                              &width, &height, &channels, 4),
        &stbi_image_free);
    if (!pixels)
        return std::unexpected(std::string("not a picture in PNG or JPEG form: ") +
                               stbi_failure_reason());
    Bitmap image(width, height);
    std::memcpy(image.pixels.data(), pixels.get(), image.pixels.size() * 4);
    for (std::uint32_t& pixel : image.pixels)
        pixel = ChangeColour(
            pixel, [](std::uint32_t c, std::uint32_t alpha) { return (c * alpha + 127) / 255; });
    return image;
}

std::string WritePng(const Bitmap& image) {
    std::vector<std::uint32_t> pixels = image.pixels;
    for (std::uint32_t& pixel : pixels)
        pixel = ChangeColour(pixel, [](std::uint32_t c, std::uint32_t alpha) {
            return alpha ? std::min(255u, (c * 255 + alpha / 2) / alpha) : 0;
        });
    std::string bytes;
    const auto append = [](void* to, void* data, int size) {
        static_cast<std::string*>(to)->append(static_cast<const char*>(data), std::size_t(size));
    };
    stbi_write_png_to_func(append, &bytes, image.width, image.height, 4, pixels.data(),
                           image.width * 4);
    return bytes;
}

Bitmap Halve(const Bitmap& image) {
    Bitmap half(image.width / 2, image.height / 2);
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            const std::uint32_t four[] = {image.At(2 * x, 2 * y), image.At(2 * x + 1, 2 * y),
                                          image.At(2 * x, 2 * y + 1),
                                          image.At(2 * x + 1, 2 * y + 1)};
            std::uint32_t even = 0x20002, odd = 0x20002;  // rounds
            for (const std::uint32_t pixel : four) {
                even += pixel & 0xFF00FF;
                odd += pixel >> 8 & 0xFF00FF;
            }
            half.At(x, y) = (even >> 2 & 0xFF00FF) | (odd >> 2 & 0xFF00FF) << 8;
        }
    return half;
}
