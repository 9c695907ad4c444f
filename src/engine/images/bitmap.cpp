#include "bitmap.h"

#include <cstdlib>
#include <cstring>
#include <memory>

#define STBI_ONLY_PNG
#define STBI_ONLY_JPEG
#define STBI_NO_STDIO
#define STBI_MAX_DIMENSIONS 8192
#define STBI_ASSERT(condition)  // broken files may fail these, but must not end the program
#define STBI_MALLOC(size) std::calloc(1, size)  // zeroed: the library also reads missing tables
#define STBI_REALLOC std::realloc
#define STBI_FREE std::free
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
// Calls change(channel, alpha) for each colour channel, unless the pixel is opaque.
template <class Change> std::uint32_t ChangeColour(std::uint32_t pixel, Change change) {
    const std::uint32_t alpha = pixel >> 24;
    if (alpha == 255) return pixel;
    std::uint32_t changed = alpha << 24;
    for (int shift = 0; shift < 24; shift += 8)
        changed |= change(pixel >> shift & 255, alpha) << shift;
    return changed;
}

// ---------------------------------------------------------------- JPEG
// Returns 0 past the end, as the library does.
std::size_t ByteAt(std::string_view bytes, std::size_t at) {
    return at < bytes.size() ? std::uint8_t(bytes[at]) : 0;
}

bool HasTooManyCodes(std::string_view tables, int length) {
    constexpr std::size_t lengthsOfCodes = 16, mostCodes = 256;
    for (std::size_t at = 0; int(at) < length;) {
        std::size_t codes = 0;
        for (std::size_t i = 1; i <= lengthsOfCodes; ++i) codes += ByteAt(tables, at + i);
        if (codes > mostCodes) return true;
        at += 1 + lengthsOfCodes + codes;
    }
    return false;
}

// The library writes past the end of its own tables if a file's table has more than 256 codes. This
// finds all tables that the library would find, in the same way.
bool HasImpossibleTables(std::string_view jpeg) {
    constexpr std::size_t tables = 0xC4, firstRestart = 0xD0, begin = 0xD8, end = 0xD9;
    std::size_t at = 0;
    while ((at = jpeg.find('\xFF', at)) != jpeg.npos &&
           (at = jpeg.find_first_not_of('\xFF', at)) != jpeg.npos) {
        const std::size_t marker = ByteAt(jpeg, at++);
        if (marker == end) return false;
        if (marker == 0 || (marker >= firstRestart && marker <= begin)) continue;
        const std::size_t length = ByteAt(jpeg, at) << 8 | ByteAt(jpeg, at + 1);
        if (marker == tables && at + 2 < jpeg.size() &&
            HasTooManyCodes(jpeg.substr(at + 2), int(length) - 2))
            return true;
        at += length;
    }
    return false;
}
}  // namespace

std::expected<Bitmap, std::string> ReadImage(std::string_view bytes, int maxPixels) {
    if (bytes.starts_with('\xFF') && HasImpossibleTables(bytes))
        return std::unexpected("a JPEG file with invalid tables");
    int width = 0, height = 0, channels = 0;
    const auto* const file = reinterpret_cast<const stbi_uc*>(bytes.data());
    if (stbi_info_from_memory(file, int(bytes.size()), &width, &height, &channels) &&
        std::int64_t(width) * height > maxPixels)
        return std::unexpected("a picture with too many pixels");
    const std::unique_ptr<stbi_uc, decltype(&stbi_image_free)> pixels(
        stbi_load_from_memory(file, int(bytes.size()), &width, &height, &channels, 4),
        &stbi_image_free);
    if (!pixels)
        return std::unexpected(std::string("not a PNG or JPEG picture: ") + stbi_failure_reason());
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
            std::uint32_t even = 0x20002, odd = 0x20002;  // so that dividing by 4 rounds
            for (const std::uint32_t pixel : four) {
                even += pixel & 0xFF00FF;
                odd += pixel >> 8 & 0xFF00FF;
            }
            half.At(x, y) = (even >> 2 & 0xFF00FF) | (odd >> 2 & 0xFF00FF) << 8;
        }
    return half;
}
