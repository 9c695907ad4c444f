/*
 * Draws each source, cuts the images into parts small enough for a page, and packs these into as
 * many pages as they need. Each part that is placed adds a piece to its picture, which says where
 * on which page it lies and which share of the picture it shows. Every page is then compressed in
 * strips, together with its smaller copies, and appended to one string. Parts point into the lists
 * of pictures and images, so all drawing has to be finished before the first image is divided.
 */
#include "atlas.h"

#include "engine/draw/pages/pages.h"
#include "svg_picture.h"

#include <algorithm>
#include <deque>
#include <filesystem>
#include <lz4hc.h>
#include <stdexcept>
#include <utility>

#define STB_RECT_PACK_IMPLEMENTATION
#include <stb/stb_rect_pack.h>

namespace {
// Pictures are placed at multiples of this many pixels, with a border of the same width that
// repeats their edge. This also keeps them apart in the smaller copies of a page.
constexpr int cell = 1 << Pages::mipLevels, gap = cell;
// Leaves room for the border on both sides. As long as the page size is a multiple of the cell, a
// part of this length still fits on an empty page.
constexpr int largest = Pages::size - 2 * gap;

// A rectangle of a picture that still has to be put on a page.
struct Part {
    AtlasPicture* picture;
    const Bitmap* image;
    int x, y, width, height;
    int scale = 1;  // above 1 in large copies of pictures
};

std::string NameOf(const std::string& path) {
    const std::string name = std::filesystem::path(path).replace_extension().generic_string();
    return name.starts_with("parts/") ? name.substr(6) : name;
}

// Cuts the image into a grid from the top left, where the last column and row take what remains.
// An image that is 10 pixels wider than the largest part gives two columns, the second 10 pixels
// wide.
void Divide(AtlasPicture& picture, const Bitmap& image, std::vector<Part>& parts) {
    if (picture.stretches && std::max(image.width, image.height) > largest)
        throw std::runtime_error(picture.name +
                                 " is too large: pictures that stretch must fit on one page");
    for (int y = 0; y < image.height; y += largest)
        for (int x = 0; x < image.width; x += largest)
            parts.push_back({&picture, &image, x, y, std::min(largest, image.width - x),
                             std::min(largest, image.height - y)});
}

// Draws the source again at its larger scale, for sharper detail than enlarged pixels would have.
// Only the first result is used, which is the whole picture, so layers get no large copy.
Bitmap DrawLargeCopy(const std::string& file, const SvgPicture& picture) {
    Bitmap image = std::move(DrawSvg(file, picture.largeScale)[0].image);
    if (picture.form.stretches || std::max(image.width, image.height) > largest)
        throw std::runtime_error(file + ": a large copy must fit on one page, and can't stretch");
    return image;
}

// The border repeats the picture's last pixels, or continues with those of the next part.
void Copy(const Part& part, Bitmap& page, int toX, int toY) {
    const Bitmap& image = *part.image;
    // Clamping to the image and not to the part is what lets the border of an inner cut continue
    // with the neighbouring part's pixels.
    for (int y = -gap; y < part.height + gap; ++y)
        for (int x = -gap; x < part.width + gap; ++x)
            page.At(toX + x, toY + y) = image.At(std::clamp(part.x + x, 0, image.width - 1),
                                                 std::clamp(part.y + y, 0, image.height - 1));
}

// If a picture's size isn't a whole number, its last pixels are only partly covered, so the piece
// ends inside them.
AtlasPiece PieceOf(const Part& part, int page, int x, int y) {
    const float width = part.picture->width * float(part.scale),
                height = part.picture->height * float(part.scale);
    // A picture 10.5 wide has an image of 11 pixels, but its piece ends at 10.5.
    const float right = std::min(float(part.x + part.width), width);
    const float bottom = std::min(float(part.y + part.height), height);
    const float ownWidth = right - float(part.x), ownHeight = bottom - float(part.y);
    // Positions are fractions of the full page size, even though FillPage may return a smaller
    // bitmap.
    constexpr float whole = Pages::size;
    return {
        page,
        {{float(x) / whole, float(y) / whole, ownWidth / whole, ownHeight / whole}},
        {{float(part.x) / width, float(part.y) / height, ownWidth / width, ownHeight / height}}};
}

// Fills one page. Afterwards, parts only has those that didn't fit.
Bitmap FillPage(std::vector<Part>& parts, int number) {
    constexpr int cells = Pages::size / cell;
    std::vector<stbrp_node> nodes(cells);
    stbrp_context packer;
    stbrp_init_target(&packer, cells, cells, nodes.data(), cells);
    std::vector<stbrp_rect> rooms;
    // Length in cells with both borders, rounded up: one pixel more than a cell needs four cells.
    const auto needed = [](int length) { return (length + 2 * gap + cell - 1) / cell; };
    for (const Part& part : parts)
        rooms.push_back({int(rooms.size()), needed(part.width), needed(part.height), 0, 0, 0});
    stbrp_pack_rects(&packer, rooms.data(), int(rooms.size()));

    // The page is cut down to the cells in use. Its sides stay multiples of a cell, so they can be
    // halved once for each smaller copy without a remainder.
    int width = 0, height = 0;
    for (const stbrp_rect& room : rooms)
        if (room.was_packed) {
            width = std::max(width, (room.x + room.w) * cell);
            height = std::max(height, (room.y + room.h) * cell);
        }
    Bitmap page(width, height);
    std::vector<Part> left;
    for (const stbrp_rect& room : rooms) {
        const Part& part = parts[std::size_t(room.id)];
        if (!room.was_packed) {
            left.push_back(part);
            continue;
        }
        const int x = room.x * cell + gap, y = room.y * cell + gap;
        Copy(part, page, x, y);
        (part.scale > 1 ? part.picture->large : part.picture->pieces)
            .push_back(PieceOf(part, number, x, y));
    }
    parts = std::move(left);
    return page;
}

AtlasPage WritePage(Bitmap page, std::string& file) {
    AtlasPage form{page.width, page.height, {}};
    std::vector<char> packed;
    for (int level = 0; level <= Pages::mipLevels; ++level) {
        if (level) page = Halve(page);
        // Each strip is compressed on its own, from the full size down to the smallest copy. The
        // strips are stored without separators, so the list of their byte counts is the only way
        // to find them again.
        for (int y = 0; y < page.height; y += AtlasPage::rowsOfStrip) {
            const int rows = std::min(AtlasPage::rowsOfStrip, page.height - y);
            const int size = page.width * rows * 4;
            packed.resize(std::size_t(LZ4_compressBound(size)));
            const int bytes =
                LZ4_compress_HC(reinterpret_cast<const char*>(&page.At(0, y)), packed.data(), size,
                                int(packed.size()), LZ4HC_CLEVEL_DEFAULT);
            file.append(packed.data(), std::size_t(bytes));
            form.strips.push_back(bytes);
        }
    }
    return form;
}

}  // namespace

Atlas DrawAtlas(const std::vector<PictureSource>& pictures) {
    struct LargeCopy {
        // An index, because the list of pictures still grows while copies are collected, which can
        // move its elements.
        std::size_t picture;
        int scale;
        Bitmap image;
    };
    Atlas atlas;
    std::deque<Bitmap> images;
    std::deque<LargeCopy> largeCopies;
    for (const auto& [path, file] : pictures) {
        atlas.read.push_back(file);
        for (SvgPicture& drawn : DrawSvg(file)) {
            atlas.read.insert(atlas.read.end(), drawn.basePictures.begin(),
                              drawn.basePictures.end());
            // DrawSvg names only layers. The layer "beak" of "power/seeker.svg" becomes
            // "power/seeker/beak", and the whole picture stays "power/seeker".
            const std::string layer = std::exchange(drawn.form.name, NameOf(path));
            if (!layer.empty()) drawn.form.name += "/" + layer;
            // Must come before the two lists grow below: their current length is the index that
            // this picture is about to get, and its form is still needed here.
            if (drawn.largeScale > 1)
                largeCopies.push_back(
                    {images.size(), drawn.largeScale, DrawLargeCopy(file, drawn)});
            atlas.table.pictures.push_back(std::move(drawn.form));
            images.push_back(std::move(drawn.image));
        }
    }
    // From here on, the pictures, images and large copies must not be added to or moved, since
    // parts hold pointers to them.
    std::vector<Part> parts;
    for (std::size_t i = 0; i < images.size(); ++i)
        Divide(atlas.table.pictures[i], images[i], parts);
    for (const auto& [picture, scale, image] : largeCopies)
        parts.push_back(
            {&atlas.table.pictures[picture], &image, 0, 0, image.width, image.height, scale});
    while (!parts.empty())
        atlas.table.pages.push_back(
            WritePage(FillPage(parts, int(atlas.table.pages.size())), atlas.pages));
    return atlas;
}
