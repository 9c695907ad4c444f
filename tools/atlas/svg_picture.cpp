#include "svg_picture.h"

#include <cairo.h>
#include <cmath>
#include <fstream>
#include <iterator>
#include <librsvg/rsvg.h>
#include <memory>
#include <regex>
#include <stdexcept>

namespace {
std::runtime_error Problem(const std::string& file, const std::string& what) {
    return std::runtime_error(file + ": " + what);
}

std::string ReadFile(const std::string& name) {
    std::ifstream file(name, std::ios::binary);
    const std::string text((std::istreambuf_iterator<char>(file)), {});
    if (!file) throw Problem(name, "can't be read");
    return text;
}

Margins ReadSides(const std::string& file, const std::string& text) {
    Margins sides;
    if (!FromText(text, sides))
        throw Problem(file, "\"" + text + "\" isn't left, top, right and bottom");
    return sides;
}

// The attributes "data-…" of the root element.
void ReadBehaviour(const std::string& file, const std::string& text, AtlasPicture& form) {
    const auto start = text.find("<svg");
    const std::string root = text.substr(start, text.find('>', start) - start);
    static const std::regex attribute("\\sdata-([a-z-]+)\\s*=\\s*([\"'])(.*?)\\2");
    for (std::sregex_iterator i(root.begin(), root.end(), attribute), end; i != end; ++i) {
        const std::string name = (*i)[1], value = (*i)[3];
        if (name == "outset")
            form.outset = ReadSides(file, value);
        else if (name == "slice") {
            form.slice = ReadSides(file, value);
            form.stretches = true;
        } else if (name == "repeat")
            form.repeat = std::stof(value);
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
void PutRedFirst(Bitmap& image) {
    for (std::uint32_t& p : image.pixels) p = (p & 0xFF00FF00) | (p >> 16 & 255) | (p & 255) << 16;
}
}  // namespace

SvgPicture DrawSvg(const std::string& file, int scale) {
    const std::string text = ReadFile(file);
    GError* error = nullptr;
    const Held<RsvgHandle> svg(rsvg_handle_new_from_data(
        reinterpret_cast<const guint8*>(text.data()), text.size(), &error));
    if (!svg) throw Problem(file, Held<GError>(error)->message);
    double width = 0, height = 0;
    if (!rsvg_handle_get_intrinsic_size_in_pixels(svg.get(), &width, &height))
        throw Problem(file, "has no width and height in pixels");

    SvgPicture picture;
    ReadBehaviour(file, text, picture.form);
    picture.form.width = float(width);
    picture.form.height = float(height);
    Bitmap& image = picture.image;
    image = Bitmap(int(std::ceil(width * scale)), int(std::ceil(height * scale)));
    const Held<cairo_surface_t> surface(cairo_image_surface_create_for_data(
        reinterpret_cast<unsigned char*>(image.pixels.data()), CAIRO_FORMAT_ARGB32, image.width,
        image.height, image.width * 4));
    const Held<cairo_t> canvas(cairo_create(surface.get()));
    const RsvgRectangle whole{0, 0, width * scale, height * scale};
    if (!rsvg_handle_render_document(svg.get(), canvas.get(), &whole, &error))
        throw Problem(file, Held<GError>(error)->message);
    cairo_surface_flush(surface.get());
    PutRedFirst(image);
    return picture;
}
