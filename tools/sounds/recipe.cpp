/*
 * Renders a recipe into mono samples. Play makes room up to the end of the last layer, lets Add
 * mix in one layer after another, and finally scales the sum to the peak, so the volumes of layers
 * matter only relative to each other. The noise starts from a fixed number, so a recipe sounds the
 * same each time.
 */
#include "recipe.h"

#include "scale.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <numbers>
#include <span>

namespace {
constexpr float fullCircle = 2 * std::numbers::pi_v<float>;

struct Partial {
    float frequency, volume, fading;  // relative to the first partial
};

// The arrays are static, so the spans stay valid. Noise gets the sine's partial, but Add doesn't
// use it.
std::span<const Partial> PartialsOf(Wave wave) {
    static constexpr Partial sine[] = {{1, 1, 1}};
    static constexpr Partial pluck[] = {{1, 1, 1}, {2, 0.35f, 2}, {3, 0.15f, 3}, {4, 0.1f, 5}};
    static constexpr Partial bell[] = {{1, 1, 1}, {2.76f, 0.3f, 2}, {5.4f, 0.12f, 4}};
    if (wave == Wave::Pluck) return pluck;
    if (wave == Wave::Bell) return bell;
    return sine;
}

// Rises from 0 to 1 and falls back to 0, with soft corners.
float LoudnessAt(const SoundLayer& layer, float time, float fading) {
    if (time < layer.rise) return 0.5f - 0.5f * std::cos(fullCircle / 2 * time / layer.rise);
    const float faded = (time - layer.rise - layer.hold) / layer.fade;
    // Partials with a higher fading die sooner: halfway through the fade, 1 leaves 0.5³ = 0.125
    // and 2 leaves about 0.016.
    return faded <= 0 ? 1 : std::pow(std::max(1 - faded, 0.f), 3 * fading);
}

// A band-pass filter.
class Band {
public:
    float operator()(float sample, float frequency, float width) {
        // The limit of 7000 hertz keeps follow below 1, at about 0.96, because this kind of filter
        // becomes unstable when it follows too fast.
        const float follow =
            2 * std::sin(fullCircle / 2 * std::min(frequency, 7000.f) / SoundRecipe::rate);
        low_ += follow * band_;
        band_ += follow * (sample - low_ - width * band_);
        // A narrow band resonates by about 1 / width, which this evens out.
        return band_ * width;
    }

private:
    float low_ = 0, band_ = 0;
};

void Add(const SoundLayer& layer, std::vector<float>& sound) {
    const float length = layer.End() - layer.start;
    const std::span<const Partial> partials = PartialsOf(layer.wave);
    std::vector<float> phases(partials.size());
    Band band;
    std::uint32_t dice = 1;
    const auto first = std::size_t(layer.start * SoundRecipe::rate);
    for (std::size_t i = first; i < sound.size(); ++i) {
        const float time = float(i - first) / SoundRecipe::rate;
        if (time >= length) break;
        const float way = layer.toNote.value_or(layer.note) - layer.note;
        // Glides in steps of the scale rather than in hertz, so that it moves evenly to the ear.
        // Without toNote, way is 0.
        const float frequency = FrequencyOf(layer.note + way * time / length);
        if (layer.wave == Wave::Noise) {
            dice = dice * 1664525 + 1013904223;
            sound[i] += layer.volume * LoudnessAt(layer, time, 1) *
                        band(float(std::int32_t(dice)) / 0x1p31f, frequency, layer.width);
            continue;
        }
        for (std::size_t p = 0; p < partials.size(); ++p) {
            // Phases are summed up frame by frame because the frequency may glide; multiplying it
            // by the time would give wrong pitches.
            phases[p] += fullCircle * frequency * partials[p].frequency / SoundRecipe::rate;
            sound[i] += layer.volume * partials[p].volume * std::sin(phases[p]) *
                        LoudnessAt(layer, time, partials[p].fading);
        }
    }
}
}  // namespace

void SoundLayer::Members(MemberList& m) {
    // These names are the keys in the recipe's JSON.
    m("wave", wave);
    m("note", note);
    m("toNote", toNote);
    m("width", width);
    m("start", start);
    m("rise", rise);
    m("hold", hold);
    m("fade", fade);
    m("volume", volume);
}

void SoundRecipe::Members(MemberList& m) {
    m("peak", peak);
    m("layers", layers);
}

std::vector<float> SoundRecipe::Play() const {
    float end = 0;
    for (const SoundLayer& layer : layers) end = std::max(end, layer.End());
    std::vector<float> sound(std::size_t(end * rate));
    for (const SoundLayer& layer : layers) Add(layer, sound);
    float highest = 0;
    for (const float sample : sound) highest = std::max(highest, std::abs(sample));
    // Silence stays as it is instead of being divided by 0.
    if (highest > 0)
        for (float& sample : sound) sample *= peak / highest;
    return sound;
}
