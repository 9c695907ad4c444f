/*
 * Measures shade by casting the triangles in front of a flat surface onto it along many directions
 * and counting, for each pixel, how many directions are blocked. RemainingLight turns that count
 * into a share of light and blurs it, while LampLight computes a lamp's glow without regard to
 * shapes in between. Both first move their input into the surface's own space, where the surface
 * lies at z = 0 and things in front of it have a negative z.
 */
#include "shade_maker.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <utility>

namespace {
constexpr int directions = 256;
constexpr float darkest = 0.78f;  // the share of light that is lost where everything is covered

// Directions from the surface to the light, denser in front than at the sides.
std::vector<Vector3> LightDirections() {
    std::vector<Vector3> ways;
    for (int i = 0; i < directions; ++i) {
        // The square root spreads the points evenly over a disc, which gives directions close to
        // the normal more weight once they are raised to the hemisphere. The factor 0.985 keeps z
        // above 0.17, so that ProjectShadow never divides by almost nothing.
        const float out = std::sqrt((float(i) + 0.5f) / directions) * 0.985f;
        // Each direction is turned by the golden angle, about 137.5 degrees, from the last, so
        // that they don't line up in spokes.
        const float around = float(i) * std::numbers::pi_v<float> * (3 - std::sqrt(5.0f));
        ways.emplace_back(out * std::cos(around), out * std::sin(around), std::sqrt(1 - out * out));
    }
    return ways;
}

class ShadowCaster {
public:
    explicit ShadowCaster(const FlatSurface& surface)
        : surface_(surface), hit_(Pixels(), 0), seen_(Pixels(), -1) {}

    void Add(const std::vector<Vector3>& corners) {
        const std::vector<Vector3> ways = LightDirections();
        // The directions must be the outer loop: Mark remembers only the last direction for each
        // pixel, so overlapping triangles are counted once only if they come in the same turn. For
        // the same reason, all triangles belong in one call.
        for (int way = 0; way < directions; ++way)
            for (std::size_t i = 0; i + 3 <= corners.size(); i += 3) {
                const Vector3* const c = &corners[i];
                if (c[0].z > 0 && c[1].z > 0 && c[2].z > 0) continue;  // behind the surface
                Fill(way, ProjectShadow(c[0], ways[std::size_t(way)]),
                     ProjectShadow(c[1], ways[std::size_t(way)]),
                     ProjectShadow(c[2], ways[std::size_t(way)]));
            }
    }

    std::vector<float> Left() const {
        constexpr float contrast = 1.7f;  // otherwise, small things would seem to hover
        std::vector<float> left(Pixels());
        for (std::size_t i = 0; i < left.size(); ++i) {
            // A pixel with half of its directions blocked keeps about 0.46 of the light, and one
            // with all of them blocked keeps 0.22.
            const float open = 1 - float(hit_[i]) / directions;
            left[i] = 1 - darkest * (1 - std::pow(open, contrast));
        }
        return left;
    }

private:
    std::size_t Pixels() const {
        return std::size_t(surface_.width) * std::size_t(surface_.height);
    }

    // Where a point's shadow falls, in pixels.
    Vector2 ProjectShadow(Vector3 point, Vector3 way) const {
        // The z of a direction counts towards the front, so it is positive although the front is
        // at negative z. A point 1 in front, with the direction (0.6, 0, 0.8), casts its shadow
        // 0.75 to the left. Corners behind the surface are treated as lying on it, for triangles
        // that pass through.
        const float height = std::max(-point.z, 0.0f) / way.z;
        const Vector2 at{point.x - way.x * height, point.y - way.y * height};
        return {(at.x / surface_.size.x + 0.5f) * float(surface_.width),
                (0.5f - at.y / surface_.size.y) * float(surface_.height)};
    }

    void Mark(int way, int x, int y) {
        if (x < 0 || y < 0 || x >= surface_.width || y >= surface_.height) return;
        const auto i = std::size_t(y) * std::size_t(surface_.width) + std::size_t(x);
        // The exchange stores the current direction and returns the previous one, so only the
        // first hit in a direction counts.
        if (std::exchange(seen_[i], std::int16_t(way)) != way) ++hit_[i];
    }

    // Also marks the corners, because small triangles may lie between the centres of all pixels.
    void Fill(int way, Vector2 a, Vector2 b, Vector2 c) {
        // Rounding down matters here: a plain conversion would turn -0.5 into 0 and mark a pixel
        // at the edge for a corner that lies outside.
        for (const Vector2 corner : {a, b, c})
            Mark(way, int(std::floor(corner.x)), int(std::floor(corner.y)));
        const auto side = [](Vector2 from, Vector2 to, Vector2 p) {
            return (to.x - from.x) * (p.y - from.y) - (to.y - from.y) * (p.x - from.x);
        };
        // The triangle may be wound either way, and this makes the inside positive in both cases.
        const float turn = side(a, b, c) < 0 ? -1 : 1;
        const auto [lowX, highX] = std::minmax({a.x, b.x, c.x});
        const auto [lowY, highY] = std::minmax({a.y, b.y, c.y});
        const int endX = std::min(int(highX) + 1, surface_.width),
                  endY = std::min(int(highY) + 1, surface_.height);
        for (int y = std::max(int(lowY), 0); y < endY; ++y)
            for (int x = std::max(int(lowX), 0); x < endX; ++x) {
                const Vector2 p{float(x) + 0.5f, float(y) + 0.5f};
                if (side(a, b, p) * turn >= 0 && side(b, c, p) * turn >= 0 &&
                    side(c, a, p) * turn >= 0)
                    Mark(way, x, y);
            }
    }

    const FlatSurface& surface_;
    std::vector<std::uint16_t> hit_;
    std::vector<std::int16_t> seen_;  // the last direction in which something covered each pixel
};

// Blurs the picture a little. With so few directions, it would otherwise have visible steps.
std::vector<float> Soften(const std::vector<float>& from, int width, int height) {
    std::vector<float> to(from.size());
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            float sum = 0, weights = 0;
            for (int dy = -1; dy <= 1; ++dy)
                for (int dx = -1; dx <= 1; ++dx) {
                    // Pixels at the edge repeat themselves outwards, so the weights always add up
                    // to 16 and the edges don't darken.
                    const int nx = std::clamp(x + dx, 0, width - 1),
                              ny = std::clamp(y + dy, 0, height - 1);
                    const float weight = dx && dy ? 1 : dx || dy ? 2 : 4;
                    sum += weight * from[std::size_t(ny) * std::size_t(width) + std::size_t(nx)];
                    weights += weight;
                }
            to[std::size_t(y) * std::size_t(width) + std::size_t(x)] = sum / weights;
        }
    return to;
}
}  // namespace

std::vector<float> RemainingLight(const FlatSurface& surface,
                                  const std::vector<Vector3>& triangles) {
    const Matrix toSurface = surface.transform.Inverse();
    std::vector<Vector3> corners;
    for (const Vector3 corner : triangles) corners.push_back(toSurface(corner));
    ShadowCaster caster(surface);
    caster.Add(corners);
    return Soften(Soften(caster.Left(), surface.width, surface.height), surface.width,
                  surface.height);
}

std::vector<float> LampLight(const FlatSurface& surface, const Lamp& lamp) {
    constexpr float faintest = 0.03f;  // so that the light fades out softly
    const Vector3 from = surface.transform.Inverse()(lamp.position);
    std::vector<float> light;
    for (int y = 0; y < surface.height; ++y)
        for (int x = 0; x < surface.width; ++x) {
            // The centre of the pixel in the surface's space, the reverse of the mapping in
            // ProjectShadow.
            const Vector3 at{((float(x) + 0.5f) / float(surface.width) - 0.5f) * surface.size.x,
                             (0.5f - (float(y) + 0.5f) / float(surface.height)) * surface.size.y};
            const Vector3 way = from - at;
            const float away = std::sqrt(Dot(way, way)), far = away / lamp.reach;
            const float straight = std::max(-way.z, 0.0f) / std::max(away, 1e-3f);
            // With a strength of 1, a lamp straight ahead at exactly its reach gives 1/4 - 0.03 =
            // 0.22. A lamp behind the surface gives -0.03, and such negative values are returned
            // as they are.
            light.push_back(lamp.strength * (0.35f + 0.65f * straight) * (way.z < 0) /
                                ((1 + far * far) * (1 + far * far)) -
                            faintest);
        }
    return light;
}
