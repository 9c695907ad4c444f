#include "PictureFiles.h"

#include "foundation/files/file_system.h"
#include "foundation/text/format.h"
#include "foundation/text/strings.h"

#include <algorithm>
#include <cmath>
#include <filesystem>

namespace fs = std::filesystem;

namespace support {
// ---------------------------------------------------------------- folders
bool IsPictureName(const std::string& file) {
    const std::string ending = ToLower(fs::path(file).extension().string());
    return ending == ".png" || ending == ".jpg" || ending == ".jpeg";
}

std::expected<PictureFolder, std::string> ReadPictureFolder(const std::string& path) {
    std::error_code fault;
    fs::directory_iterator entries(path, fault);
    if (fault) return std::unexpected(Format("\"{0}\": {1}", path, fault.message()));
    PictureFolder folder;
    std::vector<std::pair<fs::file_time_type, std::string>> pictures;
    for (; !fault && entries != fs::directory_iterator(); entries.increment(fault)) {
        const std::string name = entries->path().filename().string();
        std::error_code gone;  // leaves out files that have just been deleted
        if (name.starts_with('.')) continue;
        if (entries->is_directory(gone))
            folder.folders.push_back(name);
        else if (IsPictureName(name) && entries->is_regular_file(gone))
            pictures.emplace_back(entries->last_write_time(gone), name);
    }
    std::ranges::sort(folder.folders);
    std::ranges::sort(pictures, std::greater());
    for (auto& [time, name] : pictures) folder.pictures.push_back(std::move(name));
    return folder;
}

// ---------------------------------------------------------------- pixels
float GetScaleFactor(int max, Vector2 dimensions) {
    const float longest = std::max(dimensions.x, dimensions.y);
    return longest <= float(max) ? 1 : float(max) / longest;
}

// Mixes two pixels. b gets part / 256, and a the rest.
static std::uint32_t BlendPixels(std::uint32_t a, std::uint32_t b, std::uint32_t part) {
    constexpr std::uint32_t even = 0xFF00FF;
    const std::uint32_t whole = (a & even) * (256 - part) + (b & even) * part,
                        odd = (a >> 8 & even) * (256 - part) + (b >> 8 & even) * part;
    return (whole >> 8 & even) | (odd & ~even);
}

struct Sample {
    int first, second;
    std::uint32_t part;
};
static Sample SampleAt(int place, int length, int sourceLength) {
    const float at = std::clamp((float(place) + 0.5f) * float(sourceLength) / float(length) - 0.5f,
                                0.f, float(sourceLength - 1));
    const int first = int(at);
    return {first, std::min(first + 1, sourceLength - 1), std::uint32_t((at - float(first)) * 256)};
}

static Bitmap Resize(const Bitmap& image, int width, int height) {
    Bitmap resized(width, height);
    for (int y = 0; y < height; ++y) {
        const Sample row = SampleAt(y, height, image.height);
        for (int x = 0; x < width; ++x) {
            const Sample column = SampleAt(x, width, image.width);
            const auto across = [&](int from) {
                return BlendPixels(image.At(column.first, from), image.At(column.second, from),
                                   column.part);
            };
            resized.At(x, y) = BlendPixels(across(row.first), across(row.second), row.part);
        }
    }
    return resized;
}

std::optional<Bitmap> ReadPicture(const std::string& path, int longestSide) {
    constexpr std::uintmax_t largestFile = 100 << 20;
    std::error_code gone;
    if (fs::file_size(path, gone) > largestFile) return {};  // also true for a missing file
    const auto bytes = FileSystem::ReadAllBytes(path);
    auto image = bytes ? ReadImage(*bytes) : std::unexpected(bytes.error());
    if (!image) return {};
    const float scale = GetScaleFactor(longestSide, {float(image->width), float(image->height)});
    const auto scaled = [scale](int side) {
        return std::max(1, int(std::lround(float(side) * scale)));
    };
    const int width = scaled(image->width), height = scaled(image->height);
    while (image->width >= 2 * width && image->height >= 2 * height && image->width > 1 &&
           image->height > 1)
        image = Halve(*image);
    return image->width == width && image->height == height ? *image
                                                            : Resize(*image, width, height);
}
}  // namespace support
