/*
 * Paints the picture of a film at a given time by laying the layers of its actors over each other
 * with Cairo. The constructor does the slow work once: Read draws each SVG file and keeps smaller
 * and smaller copies of its layers. For each actor, Paint gets the poses from PosesOf, chains them
 * to matrices with TransformsOf, and draws the layers in order, later ones on top. It changes no
 * members, so several threads can paint with one painter.
 */
#include "film_painter.h"

#include "foundation/text/format.h"
#include "tools/atlas/svg_picture.h"

#include <algorithm>
#include <cairo.h>
#include <cmath>
#include <memory>
#include <stdexcept>

namespace {
// Adds a column or a row where a side is odd, so that halving comes out even: 25 x 15 becomes 26 x
// 16. The rows are copied one by one because their length may differ.
Bitmap WithEvenSides(const Bitmap& image) {
    Bitmap even(image.width + image.width % 2, image.height + image.height % 2);
    for (int y = 0; y < image.height; ++y)
        std::copy_n(&image.pixels[std::size_t(y) * std::size_t(image.width)], image.width,
                    &even.At(0, y));
    return even;
}

struct CairoDeleter {
    void operator()(cairo_surface_t* surface) const { cairo_surface_destroy(surface); }
    void operator()(cairo_t* canvas) const { cairo_destroy(canvas); }
};

// Any order of the colours will do, as long as all pictures have the same.
std::unique_ptr<cairo_surface_t, CairoDeleter> SurfaceOf(const Bitmap& image) {
    // Cairo works on the pixels of the image itself, so the image must outlive the surface. The
    // cast is needed because Cairo takes no const pointer; Paint draws only into its own picture
    // and uses the layers as sources.
    return std::unique_ptr<cairo_surface_t, CairoDeleter>(cairo_image_surface_create_for_data(
        const_cast<unsigned char*>(reinterpret_cast<const unsigned char*>(image.pixels.data())),
        CAIRO_FORMAT_ARGB32, image.width, image.height, image.width * 4));
}

// Each level is used until it would be scaled down to half its size. From there on, the next one is
// used.
std::size_t LevelFor(double scale, std::size_t levels) {
    // A scale of 0.6 gives 0, 0.5 gives 1 and 0.2 gives 2. An enlarged picture gives a negative
    // number, which becomes 0. The logarithm of 0 would be infinite, hence the test.
    const int halvings = scale > 0 ? int(std::floor(-std::log2(scale))) : 0;
    return std::size_t(std::clamp(halvings, 0, int(levels) - 1));
}
}  // namespace

// ---------------------------------------------------------------- reading
FilmPainter::FilmPainter(FilmSource film, const std::string& folder) : film_(std::move(film)) {
    // Walks over the member, not the parameter, which has been moved from. The actors keep
    // pointers into film_.
    for (const FilmActor& actor : film_.actors) actors_.push_back(Read(actor, folder));
}

FilmPainter::Actor FilmPainter::Read(const FilmActor& form, const std::string& folder) const {
    const std::string file = Format("{0}/{1}.svg", folder, form.drawing);
    const auto fail = [&](std::string_view pattern, const std::string& name) {
        throw std::runtime_error(file + ": " + Format(pattern, name));
    };
    Actor actor{&form, nullptr, {}};
    // The detail is cut to a whole number of at least 1. Paint computes it in the same way and
    // must agree, or the layers would have the wrong size.
    std::vector<SvgPicture> drawn = DrawSvg(file, std::max(int(form.detail), 1));
    const Vector2 middle{drawn[0].form.width / 2, drawn[0].form.height / 2};
    const auto add = [&](SvgPicture& picture) {
        const Margins& outset = picture.form.outset;
        // The drawing's y runs down, the film's runs up. With a drawing of 100 x 60 and an outset
        // of 2 on the left and 3 at the top, the corner is (-52, 33).
        Layer& layer = actor.layers.emplace_back(
            Vector2(-outset.left, outset.top) + Vector2(-middle.x, middle.y), picture.form.pivot);
        layer.levels.push_back(std::move(picture.image));
        // An image of 100 x 60 gets the levels 50 x 30, 25 x 15 and 13 x 8, where the shorter side
        // ends the loop.
        while (std::min(layer.levels.back().width, layer.levels.back().height) > 8)
            layer.levels.push_back(Halve(WithEvenSides(layer.levels.back())));
    };
    // Without a movement, the actor is a single layer made of the first picture.
    if (form.movement.empty()) {
        add(drawn[0]);
        return actor;
    }
    const auto movement = film_.movements.find(form.movement);
    if (movement == film_.movements.end()) fail("there is no movement \"{0}\"", form.movement);
    actor.movement = &movement->second;
    // The layers follow the order of the movement's parts, not that of the drawing, so that one
    // index fits parts, poses and layers alike.
    for (const FigurePart& part : actor.movement->parts) {
        const auto layer = std::ranges::find(drawn, part.name,
                                             [](const SvgPicture& one) { return one.form.name; });
        if (layer == drawn.end()) fail("there is no layer \"{0}\" with a pivot", part.name);
        add(*layer);
    }
    return actor;
}

// ---------------------------------------------------------------- one picture
std::vector<PartPose> FilmPainter::PosesOf(const Actor& actor, float time) {
    std::vector<PartPose> poses(actor.layers.size());
    if (!actor.movement) return poses;
    // Parts that no motion touches keep this pose, and so does the whole figure if there's no
    // animation "plays".
    for (std::size_t i = 0; i < poses.size(); ++i) poses[i] = actor.movement->parts[i].rest;
    const auto plays = actor.movement->animations.find("plays");
    if (plays == actor.movement->animations.end()) return poses;
    const FigureAnimation& animation = plays->second;
    // Repeats the animation: with a length of 2 and an offset of 0.5, the time 3 becomes 1.5. The
    // lower limit avoids a remainder by 0, which isn't a number.
    const float own = std::fmod(time + actor.form->startOffset, std::max(animation.length, 0.01f));
    for (const PartMotion& motion : animation.moves)
        motion.Apply(poses[std::size_t(motion.index)], own);
    return poses;
}

std::vector<Matrix> FilmPainter::TransformsOf(const Actor& actor,
                                              const std::vector<PartPose>& poses) {
    std::vector<Matrix> places(poses.size());
    if (!actor.movement) return places;
    // In this order, a parent's matrix is ready before its children need it.
    for (const int i : actor.movement->parentsFirst) {
        const auto part = std::size_t(i);
        const Matrix own = poses[part].TransformAbout(actor.layers[part].pivot);
        const int parent = actor.movement->parts[part].parent;
        // The part first moves about its own pivot, then its parent carries it along.
        places[part] = parent < 0 ? own : places[std::size_t(parent)] * own;
    }
    return places;
}

Bitmap FilmPainter::Paint(float time) const {
    Bitmap picture(int(film_.size.x), int(film_.size.y));
    const auto surface = SurfaceOf(picture);
    const std::unique_ptr<cairo_t, CairoDeleter> canvas(cairo_create(surface.get()));
    // The width is a divisor below, so it must not reach 0.
    const float width = std::max(film_.camera.width(time), 1.f);
    const Vector2 camera{film_.camera.x(time), film_.camera.y(time)};
    const float perUnit = film_.size.x / width;

    for (const Actor& actor : actors_) {
        const FilmActor& form = *actor.form;
        // The factor near sets how strongly the camera shifts an actor: if the camera moves by
        // 100, an actor with 0.5 moves by 50, and one with 0 stays put. A negative width mirrors
        // it.
        const Matrix whole = Matrix::From(form.place - camera * form.near, {},
                                          {form.mirrored ? -form.size : form.size, form.size, 1});
        const std::vector<PartPose> poses = PosesOf(actor, time);
        const std::vector<Matrix> places = TransformsOf(actor, poses);
        for (std::size_t i = 0; i < actor.layers.size(); ++i) {
            // Skips only this part. Its children have colours of their own and may still be
            // visible.
            if (poses[i].colour.a <= 0) continue;
            const Layer& layer = actor.layers[i];
            const Matrix place = whole * places[i];
            const float detail = float(std::max(int(form.detail), 1));
            // The length of the x axis is the layer's scale, whichever way it's turned. With 2
            // pixels for each unit, a detail of 4 and a size of 1, the scale is 0.5 and the level
            // 1.
            const std::size_t level =
                LevelFor(double(Length(Vector2(place.x)) * perUnit / detail), layer.levels.size());
            // Makes up for the smaller image: in the same example, 2 / 4 * 2 = 1, so one pixel of
            // the level covers one of the picture.
            const double unit = double(perUnit / detail) * double(1 << level);
            const Vector3 corner = place(Vector3(layer.corner));
            // Cairo's y runs down, so the terms that mix x and y change their sign, while y.y
            // would change it twice and keeps it.
            const cairo_matrix_t toPicture{double(place.x.x) * unit,
                                           -double(place.x.y) * unit,
                                           -double(place.y.x) * unit,
                                           double(place.y.y) * unit,
                                           double(film_.size.x / 2 + corner.x * perUnit),
                                           double(film_.size.y / 2 - corner.y * perUnit)};
            const auto image = SurfaceOf(layer.levels[level]);
            // Has to come before the source is set, as Cairo places a source by the matrix of that
            // moment. The filter follows, because it belongs to the new source.
            cairo_set_matrix(canvas.get(), &toPicture);
            cairo_set_source_surface(canvas.get(), image.get(), 0, 0);
            cairo_pattern_set_filter(cairo_get_source(canvas.get()), CAIRO_FILTER_BILINEAR);
            cairo_paint_with_alpha(canvas.get(), double(std::min(poses[i].colour.a, 1.f)));
        }
    }
    // Cairo may hold drawing back, so it must finish before the pixels are read directly.
    cairo_surface_flush(surface.get());
    return picture;
}
