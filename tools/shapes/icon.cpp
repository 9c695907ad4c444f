/*
 * Draws things as a small icon with a software rasteriser, using a parallel projection that looks
 * slightly down on them. The constructor chooses an angle, turns and lights every point, and then
 * derives scale and position from the bounds that were gathered on the way. Paint fills the
 * triangles into an enlarged picture with a depth for each pixel, then averages blocks of it into
 * the icon and puts a soft shadow where nothing was drawn. Colours in the result are multiplied by
 * their alpha.
 */
#include "icon.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {
constexpr int fineness = 3;  // drawn this many times larger, then scaled down
constexpr int side = iconSize * fineness;
constexpr float margin = 0.06f * side, tilted = 13;  // degrees
constexpr float radians = std::numbers::pi_v<float> / 180;
const float up = std::sin(tilted * radians), ahead = std::cos(tilted * radians);
// Points towards the light and is almost of length 1, so it is used in dot products as it is.
const Vector3 sun{-0.49f, 0.67f, -0.55f};

float SoftStep(float from, float to, float x) {
    // Clamping makes the result exactly 0 before from and 1 after to. Halfway between, t is 0.5
    // and the result is 0.5 as well.
    const float t = std::clamp((x - from) / (to - from), 0.0f, 1.0f);
    return t * t * (3 - 2 * t);
}
Vector3 Mix(Vector3 a, Vector3 b, float t) { return a + (b - a) * t; }
Vector3 ToVector(Colour c) { return {c.r, c.g, c.b}; }

// A point of a shape, as it appears in the picture. Its colour is base * times + colourOffset.
struct Point {
    Vector3 seen;  // right, up, away
    // The light is kept apart from the base colour because a pattern can change the base from
    // pixel to pixel, while the light is only computed at the corners and blended between them.
    Vector3 times, colourOffset;
    Vector2 cloth;
};

// The same light as in engine/models/paint.cpp, with LightLook's default colours and direction.
void Light(Point& point, Vector3 n, float open, float gloss) {
    // The opposite of the viewing direction that Add uses for the depth. If the tilt is changed in
    // only one of the two places, rims and highlights no longer match the view.
    const Vector3 toEye{0, up, -ahead};
    const Vector3 shade = Mix({0.74f, 0.55f, 0.64f}, {0.92f, 0.82f, 0.86f}, n.y * 0.5f + 0.5f);
    const Vector3 lit = Mix(shade, {1.04f, 1.04f, 1.04f}, SoftStep(-0.25f, 0.55f, Dot(n, sun)));
    point.times = lit * Mix({0.74f, 0.53f, 0.58f}, {1, 1, 1}, open);
    // Strongest where the surface turns away from the eye. It is cubed below, so a dot product of
    // 0.5 leaves only 0.125 before the other factors, which also fade it out on surfaces that face
    // down or almost straight up.
    float rim = 1 - std::max(Dot(n, toEye), 0.0f);
    rim *= rim * rim * (n.y * 0.5f + 0.5f) * 0.75f * open * (1 - SoftStep(0.9f, 1, n.y));
    const Vector3 half = sun + Vector3{0, 0.35f, 0} + toEye;
    const float shine =
        SoftStep(0.86f, 0.98f, Dot(n, half) / std::sqrt(Dot(half, half))) * gloss * open;
    const float more = 0.5f * rim + 0.6f * shine;
    point.times += Vector3{more, more, more};
    point.colourOffset = Vector3{0.30f, 0.22f, 0.12f} * rim + Vector3{0.4f, 0.4f, 0.4f} * shine;
}

float PatternAt(const std::string& pattern, Vector2 p) {
    // The position within a cell of size 1, so that the pattern repeats, also for negative
    // coordinates. The result is the share of the second colour, from 0 to 1.
    const Vector2 f{p.x - std::floor(p.x), p.y - std::floor(p.y)};
    const auto distance = [&](float middle) { return std::hypot(f.x - middle, f.y - middle); };
    if (pattern == "dots") return std::min(distance(0.25f), distance(0.75f)) < 0.09f;
    const float y = p.y * 1.25f;
    if (pattern == "stripes") return std::abs(y - std::floor(y) - 0.5f) < 0.25f;
    // Every other name gives checks: two crossing bands that each add a half, so the second colour
    // is full only where they cross.
    return ((std::abs(f.x - 0.5f) < 0.25f) + (std::abs(f.y - 0.5f) < 0.25f)) * 0.5f;
}

// The angle in degrees by which things are turned. Those that are much wider than high are turned
// further, or they would be tiny.
float TurnFor(const std::vector<IconThing>& things) {
    Vector3 low{1e9f, 1e9f, 0}, high{-1e9f, -1e9f, 0};
    for (const IconThing& thing : things)
        for (const MeshPart& part : thing.mesh.parts)
            for (const SkinnedVertex& point : part.points) {
                const Vector3 p = thing.transform(point.position);
                low = {std::min(low.x, p.x), std::min(low.y, p.y), 0};
                high = {std::max(high.x, p.x), std::max(high.y, p.y), 0};
            }
    // Measured before turning. Things 3 wide and 1 high are turned by 58 degrees, things 2 wide
    // and 1 high by 27.
    return high.x - low.x > 2.2f * (high.y - low.y) ? 58 : 27;
}

class IconPainter {
public:
    explicit IconPainter(const std::vector<IconThing>& things);
    Bitmap Paint();

private:
    struct Part {
        // Points into the things given to the constructor, so these must exist until Paint is
        // done.
        const MeshPart* shape;
        Vector3 base, other;
        std::vector<Point> points;
    };
    struct Pixel {
        Vector3 colour;
        // This large value marks a pixel in which nothing was drawn, which Paint checks for.
        float depth = 1e9f;
    };

    void Add(const IconThing& thing, const MeshPart& shape);
    void Fit();
    void Fill(const Part& part, const Point& a, const Point& b, const Point& c);
    float ShadeAt(float x, float y) const;

    // Must be set before the constructor's body runs, because Add already uses it for every point.
    const float turned_;
    std::vector<Part> parts_;
    Vector3 low_{1e9f, 1e9f, 1e9f}, high_{-1e9f, -1e9f, -1e9f};  // in the room's space
    Vector2 least_{1e9f, 1e9f}, most_{-1e9f, -1e9f};             // in the picture's space
    float scale_ = 1;
    Vector2 origin_;
    std::vector<Pixel> pixels_ = std::vector<Pixel>(std::size_t(side) * side);
};

IconPainter::IconPainter(const std::vector<IconThing>& things) : turned_(TurnFor(things)) {
    for (const IconThing& thing : things)
        for (const MeshPart& shape : thing.mesh.parts) {
            // A thing's list of hidden parts applies only to the other things, never to its own
            // parts.
            const bool isHidden = std::ranges::any_of(things, [&](const IconThing& other) {
                return &other != &thing && std::ranges::count(other.mesh.hiddenParts, shape.name);
            });
            if (!isHidden) Add(thing, shape);
        }
    Fit();
}

void IconPainter::Add(const IconThing& thing, const MeshPart& shape) {
    const auto colour = [&](const std::string& name, Colour usual) {
        const auto own = thing.colours.find(name);
        return ToVector(own != thing.colours.end() ? own->second : usual);
    };
    Part part{&shape,
              colour(shape.colour, shape.defaultColour),
              colour(shape.colour + "2", shape.defaultPatternColour),
              {}};
    const Matrix place =
        Matrix::From({}, Quaternion::FromAngles({0, turned_, 0})) * thing.transform;
    for (const SkinnedVertex& from : shape.points) {
        const Vector3 p = place(from.position);
        Vector3 n = place.Direction(from.normal);
        // The transform may scale, and the light needs normals of length 1. The lower limit avoids
        // a division by zero for an empty normal.
        n = n / std::max(std::sqrt(Dot(n, n)), 1e-6f);
        // Tilts the point around the horizontal axis, so that things further back appear higher in
        // the picture.
        Point point{{p.x, p.y * ahead + p.z * up, p.z * ahead - p.y * up}, {}, {}, from.cloth};
        Light(point, n, float(from.open) / 255, shape.gloss);
        part.points.push_back(point);
        // These points are drawn like the others but don't count for the bounds. They may reach
        // beyond the picture's edge instead of making everything else smaller.
        if (p.y < thing.mayBeCutOffBelow || shape.name == "cord") continue;
        for (const int axis : {0, 1}) {
            least_[axis] = std::min(least_[axis], axis ? point.seen.y : point.seen.x);
            most_[axis] = std::max(most_[axis], axis ? point.seen.y : point.seen.x);
        }
        low_ = {std::min(low_.x, p.x), std::min(low_.y, p.y), std::min(low_.z, p.z)};
        high_ = {std::max(high_.x, p.x), std::max(high_.y, p.y), std::max(high_.z, p.z)};
    }
    parts_.push_back(std::move(part));
}

// Leaves some room for the shadow below.
void IconPainter::Fit() {
    const Vector2 size = most_ - least_;
    const float room = side - 2 * margin;
    // The tighter side decides. Things 1 wide and 2 high are limited by their height, to 0.88 *
    // 0.96 / 2 = 0.4224 of the side per unit. The lower limits are for things without any extent.
    scale_ = std::min(room / std::max(size.x, 0.01f), room * 0.96f / std::max(size.y, 0.01f));
    // Places the middle of the bounds at the centre, a little above half the height. The vertical
    // sign differs because rows count downwards.
    origin_ = {side * 0.5f - (least_.x + most_.x) * 0.5f * scale_,
               side * 0.48f + (least_.y + most_.y) * 0.5f * scale_};
}

void IconPainter::Fill(const Part& part, const Point& a, const Point& b, const Point& c) {
    const auto place = [&](const Point& p) {
        return Vector2{origin_.x + p.seen.x * scale_, origin_.y - p.seen.y * scale_};
    };
    const Vector2 pa = place(a), pb = place(b), pc = place(c);
    const auto cross = [](Vector2 u, Vector2 v) { return u.x * v.y - u.y * v.x; };
    // Twice the area, with a sign for the winding. The weights below are divided by it, so
    // triangles that face either way are filled and the depth alone decides what is in front.
    const float area = cross(pb - pa, pc - pa);
    if (std::abs(area) < 1e-6f) return;
    const auto first = [](float x, float y, float z) {
        return std::max(0, int(std::floor(std::min({x, y, z}))));
    };
    const auto last = [](float x, float y, float z) {
        return std::min(side - 1, int(std::ceil(std::max({x, y, z}))));
    };
    for (int y = first(pa.y, pb.y, pc.y); y <= last(pa.y, pb.y, pc.y); ++y)
        for (int x = first(pa.x, pb.x, pc.x); x <= last(pa.x, pb.x, pc.x); ++x) {
            const Vector2 p{float(x) + 0.5f, float(y) + 0.5f};
            // The weights of a and b; c gets the rest. The point is inside only if none of them is
            // negative.
            const float u = cross(pc - pb, p - pb) / area, v = cross(pa - pc, p - pc) / area;
            const float w = 1 - u - v;
            if (u < 0 || v < 0 || w < 0) continue;
            Pixel& pixel = pixels_[std::size_t(y) * side + std::size_t(x)];
            // Blending the depth linearly is exact here because the projection is parallel.
            const float depth = a.seen.z * u + b.seen.z * v + c.seen.z * w;
            if (depth >= pixel.depth) continue;
            Vector3 base = part.base;
            if (!part.shape->pattern.empty())
                base = Mix(base, part.other,
                           PatternAt(part.shape->pattern, a.cloth * u + b.cloth * v + c.cloth * w));
            pixel = {base * (a.times * u + b.times * v + c.times * w) + a.colourOffset * u +
                         b.colourOffset * v + c.colourOffset * w,
                     depth};
        }
}

// The shadow is an oval on the ground, about as wide as the thing.
float IconPainter::ShadeAt(float x, float y) const {
    const Vector3 middle = (low_ + high_) * 0.5f;
    const float right = (x - origin_.x) / scale_ - middle.x;
    // The height in the picture of the ground beneath the middle of the things, tilted in the same
    // way as the points in Add.
    const float ground = low_.y * ahead + middle.z * up;
    const float above = (origin_.y - y) / scale_ - ground;
    const float wide = (high_.x - low_.x) * 0.56f;
    // The tilt flattens the oval, but it keeps at least 13 percent of the half width, so that thin
    // things don't stand on a mere line.
    const float deep = std::max((high_.z - low_.z) * 0.5f * up, wide * 0.13f) * 1.15f;
    return 0.42f * (1 - SoftStep(0.35f, 1, std::hypot(right / wide, above / deep)));
}

Bitmap IconPainter::Paint() {
    for (const Part& part : parts_)
        for (std::size_t i = 0; i + 2 < part.shape->triangles.size(); i += 3)
            Fill(part, part.points[part.shape->triangles[i]],
                 part.points[part.shape->triangles[i + 1]],
                 part.points[part.shape->triangles[i + 2]]);
    Bitmap icon(iconSize, iconSize);
    const Vector3 plum{0.42f, 0.18f, 0.24f};
    for (int y = 0; y < iconSize; ++y)
        for (int x = 0; x < iconSize; ++x) {
            Vector3 sum;
            float alpha = 0;
            // Averages the 9 fine pixels of each icon pixel. If 6 of them show the thing and the
            // others have no shadow, the alpha becomes 170.
            for (int i = 0; i < fineness * fineness; ++i) {
                const int px = x * fineness + i % fineness, py = y * fineness + i / fineness;
                const Pixel& pixel = pixels_[std::size_t(py) * side + std::size_t(px)];
                const bool isThing = pixel.depth < 1e8f;
                const float covers = isThing ? 1 : ShadeAt(float(px), float(py));
                // Weighting by coverage multiplies the colour by its alpha, and it keeps empty
                // pixels from tinting the edges.
                sum += (isThing ? pixel.colour : plum) * covers;
                alpha += covers;
            }
            const auto byte = [](float value) {
                return std::uint32_t(std::clamp(value / (fineness * fineness), 0.0f, 1.0f) * 255 +
                                     0.5f);
            };
            const std::uint32_t a = byte(alpha);
            // Light can push a colour above 1, and a colour multiplied by its alpha must not
            // exceed it, so each channel is limited to the alpha. Red is in the lowest byte and
            // alpha in the highest.
            icon.At(x, y) = std::min(byte(sum.x), a) | std::min(byte(sum.y), a) << 8 |
                            std::min(byte(sum.z), a) << 16 | a << 24;
        }
    return icon;
}
}  // namespace

Bitmap DrawIcon(const std::vector<IconThing>& things) { return IconPainter(things).Paint(); }
