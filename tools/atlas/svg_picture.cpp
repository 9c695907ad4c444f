/*
 * Turns an SVG file into a bitmap of the whole picture, followed by one cropped bitmap for each
 * layer that has a pivot. The root element's data attributes are read first, because they name the
 * pictures to draw underneath. All drawings are then rendered over each other for the whole
 * picture, while layers are rendered from the file's own drawing alone. Sizes, margins and pivots
 * stay in the units of the source at any scale; only the bitmaps grow.
 */
#include "svg_picture.h"

#include "foundation/text/numbers.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <librsvg/rsvg.h>
#include <memory>
#include <regex>
#include <span>
#include <sstream>
#include <stdexcept>

namespace {
std::runtime_error Problem(const std::string& file, const std::string& what) {
    return std::runtime_error(file + ": " + what);
}

std::string ReadFile(const std::string& name) {
    std::ifstream file(name, std::ios::binary);
    const std::string text((std::istreambuf_iterator<char>(file)), {});
    // Set if the file couldn't be opened. An empty file passes here, and DrawSvg then refuses it
    // because it has no "<svg".
    if (!file) throw Problem(name, "can't be read");
    return text;
}

Margins ReadMargins(const std::string& file, const std::string& text) {
    Margins sides;
    if (!FromText(text, sides))
        throw Problem(file, "\"" + text + "\" must be four numbers: left, top, right and bottom");
    return sides;
}

// Names such as "clock ../power/bomb" are relative to the file that they are in.
std::vector<std::string> ReadPictures(const std::string& file, const std::string& text) {
    // In "power/time.svg", the name "clock" gives "power/clock.svg".
    std::vector<std::string> files;
    std::istringstream names(text);
    for (std::string name; names >> name;)
        files.push_back((std::filesystem::path(file).parent_path() / (name + ".svg")).string());
    return files;
}

// Reads the "data-…" attributes of the root element.
void ReadDataAttributes(const std::string& file, const std::string& text, SvgPicture& picture) {
    AtlasPicture& form = picture.form;
    const auto start = text.find("<svg");
    if (start == text.npos) throw Problem(file, "isn't an SVG picture");
    // Ends at the first ">", so the values of the root's attributes must not contain one. Data
    // attributes of elements further down are ignored.
    const std::string root = text.substr(start, text.find('>', start) - start);
    // The closing quote must be the same as the opening one, so a value may contain the other
    // kind.
    static const std::regex attribute("\\sdata-([a-z-]+)\\s*=\\s*([\"'])(.*?)\\2");
    for (std::sregex_iterator i(root.begin(), root.end(), attribute), end; i != end; ++i) {
        const std::string name = (*i)[1], value = (*i)[3];
        if (name == "outset")
            form.outset = ReadMargins(file, value);
        else if (name == "slice") {
            // Slicing also marks the picture as one that stretches, which rules out a large copy
            // and division into several parts in the atlas.
            form.slice = ReadMargins(file, value);
            form.stretches = true;
        } else if (name == "repeat") {
            const std::optional<float> length = ReadNumber<float>(value);
            if (!length) throw Problem(file, "\"" + value + "\" must be a number");
            form.repeat = *length;
        } else if (name == "large") {
            const std::optional<int> scale = ReadNumber<int>(value);
            if (!scale || *scale < 2)
                throw Problem(file, "\"" + value + "\" must be a whole number above 1");
            picture.largeScale = *scale;
        } else if (name == "on")
            picture.basePictures = ReadPictures(file, value);
        else
            throw Problem(file, "\"data-" + name + "\" isn't known");
    }
}

struct Free {
    void operator()(RsvgHandle* svg) const { g_object_unref(svg); }
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
    void operator()(cairo_t* canvas) const { cairo_destroy(canvas); }
    void operator()(GError* error) const { g_error_free(error); }
};
template <class T> using Held = std::unique_ptr<T, Free>;

// The library's pixels have blue in the lowest byte.
void SwapRedAndBlue(Bitmap& image) {
    // Alpha and green stay in place: 0xFF112233 becomes 0xFF332211.
    for (std::uint32_t& p : image.pixels) p = (p & 0xFF00FF00) | (p >> 16 & 255) | (p & 255) << 16;
}
}  // namespace

namespace {
using Svg = Held<RsvgHandle>;

Svg ReadSvg(const std::string& file, const std::string& text) {
    GError* error = nullptr;
    Svg svg(rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(text.data()), text.size(),
                                      &error));
    if (!svg) throw Problem(file, Held<GError>(error)->message);
    return svg;
}

// Draws all drawings on top of each other, or a single layer.
Bitmap Render(const std::string& file, std::span<const Svg> drawings, const char* layer,
              Vector2 size, int scale) {
    // Rounded up so that partly covered pixels at the right and bottom are kept: a width of 10.5
    // gives 11 pixels at scale 1, and 21 at scale 2.
    Bitmap image(int(std::ceil(size.x * float(scale))), int(std::ceil(size.y * float(scale))));
    // The surface draws straight into the bitmap's pixels, so the bitmap must exist for longer
    // than the surface and can't be resized meanwhile.
    const Held<cairo_surface_t> surface(cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(image.pixels.data()), CAIRO_FORMAT_ARGB32, image.width,
        image.height, image.width * 4));
    const Held<cairo_t> canvas(cairo_create(surface.get()));
    // The exact size, not the rounded one of the bitmap, as the drawing would otherwise be
    // slightly enlarged.
    const RsvgRectangle whole{0, 0, double(size.x) * scale, double(size.y) * scale};
    GError* error = nullptr;
    for (const Svg& svg : drawings)
        if (!rsvg_handle_render_layer(svg.get(), canvas.get(), layer, &whole, &error))
            throw Problem(file, Held<GError>(error)->message);
    // Drawing has to be completed before the pixels are changed without the library's knowledge.
    cairo_surface_flush(surface.get());
    SwapRedAndBlue(image);
    return image;
}

// The smallest rectangle of whole units that contains everything visible, with a margin of one
// unit. Without the margin, straight edges would be jagged when the layer turns. Empty if nothing
// is visible.
Rect VisibleArea(const Bitmap& image, int scale) {
    int left = image.width, top = image.height, right = 0, bottom = 0;
    for (int y = 0; y < image.height; ++y)
        for (int x = 0; x < image.width; ++x)
            if (image.At(x, y)) {
                // Pixels become units here. At scale 2, visible pixels from 6 to 9 give left 3 and
                // right 5, and with the margin an area that starts at 2 and is 4 wide.
                left = std::min(left, x / scale);
                top = std::min(top, y / scale);
                right = std::max(right, x / scale + 1);
                bottom = std::max(bottom, y / scale + 1);
            }
    // Without a visible pixel, right is still 0.
    if (right <= left) return {};
    return {float(left - 1), float(top - 1), float(right - left + 2), float(bottom - top + 2)};
}

// The area may reach beyond the image.
Bitmap Crop(const Bitmap& image, const Rect& area, int scale) {
    Bitmap part(int(area.width) * scale, int(area.height) * scale);
    const int left = int(area.x) * scale, top = int(area.y) * scale;
    // Visits only the pixels that lie in both the area and the image. If the area starts 2 pixels
    // left of the image, copying starts at column 2 of the part with column 0 of the image.
    for (int y = std::max(-top, 0); y < std::min(part.height, image.height - top); ++y)
        for (int x = std::max(-left, 0); x < std::min(part.width, image.width - left); ++x)
            part.At(x, y) = image.At(left + x, top + y);
    return part;
}

SvgPicture LayerOf(const AtlasPicture& whole, const Bitmap& image, int scale) {
    const Rect area = VisibleArea(image, scale);
    SvgPicture layer{{}, Crop(image, area, scale), {}};
    layer.form.width = area.width;
    layer.form.height = area.height;
    const Margins& outset = whole.outset;
    // Moves the edges inwards from the whole picture's to the layer's. In a picture 100 wide
    // without outset, a layer at 30 that is 20 wide gets -30 on the left and -50 on the right, so
    // it still covers 30 to 50 in an element 100 wide.
    layer.form.outset = {outset.left - area.x, outset.top - area.y,
                         outset.right - (whole.width - area.x - area.width),
                         outset.bottom - (whole.height - area.y - area.height)};
    return layer;
}
}  // namespace

std::vector<SvgPicture> DrawSvg(const std::string& file, int scale) {
    const std::string text = ReadFile(file);
    std::vector<SvgPicture> pictures(1);
    ReadDataAttributes(file, text, pictures[0]);
    std::vector<Svg> drawings;
    // Only the drawings of these pictures are used. Their own data attributes aren't read, so
    // pictures below them must be listed here too.
    for (const std::string& below : pictures[0].basePictures)
        drawings.push_back(ReadSvg(below, ReadFile(below)));
    // Must be last: this puts it on top, and the size and the layers are taken from the last
    // drawing.
    drawings.push_back(ReadSvg(file, text));
    double width = 0, height = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(drawings.back().get(), &width, &height))
        throw Problem(file, "has no width and height in pixels");

    const Vector2 size{float(width), float(height)};
    pictures[0].form.width = size.x;
    pictures[0].form.height = size.y;
    pictures[0].image = Render(file, drawings, nullptr, size, scale);
    // A copy, because adding layers to the list below can move its first element.
    const AtlasPicture whole = pictures[0].form;

    // Only finds circles that are written as in docs/figures.md, with the attributes in this order.
    // A layer without a pivot has no picture of its own, so it can't move.
    static const std::regex pivot(
        "<circle id=[\"']([a-z0-9-]+)-pivot[\"'] cx=[\"']([0-9.]+)[\"'] cy=[\"']([0-9.]+)");
    for (std::sregex_iterator i(text.begin(), text.end(), pivot), end; i != end; ++i) {
        const std::string name = (*i)[1];
        // Leaves out the pictures underneath, which would otherwise become part of the moving
        // layer.
        const Bitmap image = Render(file, {&drawings.back(), 1}, ("#" + name).c_str(), size, scale);
        SvgPicture layer = LayerOf(whole, image, scale);
        if (!layer.image.width) throw Problem(file, "the layer \"" + name + "\" is empty");
        layer.form.name = name;
        const Margins& outset = whole.outset;
        // The pivot is measured from the middle of the area inside the outset, with y pointing up.
        // For a picture of 100 by 100 without outset, a circle at 30, 20 gives -20, 30. A left
        // outset of 10 would move the middle to 55.
        const Vector2 middle{(size.x + outset.left - outset.right) / 2,
                             (size.y + outset.top - outset.bottom) / 2};
        layer.form.pivot = {std::stof((*i)[2]) - middle.x, middle.y - std::stof((*i)[3])};
        pictures.push_back(std::move(layer));
    }
    return pictures;
}
