#include "TileMatchAnimationCurve.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace tiles {
namespace {
constexpr float pi = std::numbers::pi_v<float>;

float Linear(float t) { return t; }
float Sine(float t) { return 1 - std::cos(t * pi / 2); }
float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
float Expo(float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); }
float Circ(float t) { return 1 - std::sqrt(std::max(1 - t * t, 0.0f)); }
float Back(float t) { return t * t * (2.70158f * t - 1.70158f); }

float Elastic(float t) {
    if (t <= 0 || t >= 1) return t;
    return -std::exp2(10 * (t - 1)) * std::sin((10 * t - 10.75f) * 2 * pi / 3);
}

// Four arcs. Seen from the end, each one is lower than the one before.
float Bounce(float t) {
    constexpr float strength = 7.5625f, width = 2.75f;
    struct Arc {
        float until, middle, height;
    };
    constexpr Arc arcs[] = {
        {1, 0, 0}, {2, 1.5f, 0.75f}, {2.5f, 2.25f, 0.9375f}, {9, 2.625f, 0.984375f}};
    const float left = (1 - t) * width;
    const Arc& arc = *std::ranges::find_if(arcs, [left](const Arc& a) { return left < a.until; });
    const float away = (left - arc.middle) / width;
    return 1 - (strength * away * away + arc.height);
}

constexpr struct {
    std::string_view name;
    float (*shape)(float);
} shapes[] = {{"Sine", Sine},       {"Quad", Quad},    {"Cubic", Cubic}, {"Quart", Quart},
              {"Quint", Quint},     {"Expo", Expo},    {"Circ", Circ},   {"Back", Back},
              {"Elastic", Elastic}, {"Bounce", Bounce}};
}  // namespace

TileMatchAnimationCurve TileMatchAnimationCurve::GetAnimationWithName(std::string_view ease) {
    if (ease == "Linear") return {Linear, End::In};
    const End end = ease.starts_with("InOut") ? End::InOut
                    : ease.starts_with("In")  ? End::In
                                              : End::Out;
    constexpr std::string_view ends[] = {"In", "Out", "InOut"};
    for (const auto& [name, shape] : shapes)
        if (ease.starts_with(ends[int(end)]) && ease.substr(ends[int(end)].size()) == name)
            return {shape, end};
    return {Quad, End::Out};
}

float TileMatchAnimationCurve::operator()(float progress) const {
    const float t = std::clamp(progress, 0.0f, 1.0f);
    switch (end_) {
        case End::In: return shape_(t);
        case End::Out: return 1 - shape_(1 - t);
        case End::InOut: return t < 0.5f ? shape_(2 * t) / 2 : 1 - shape_(2 - 2 * t) / 2;
    }
    return t;
}
}  // namespace tiles
