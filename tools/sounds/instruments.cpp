/*
 * Synthesizes single notes as interleaved stereo. Play picks one of three methods and its
 * settings: reeds read a prepared wave at three speeds, strings send a plucked shape round a loop
 * that slowly dulls it, and bells add up fading sines. Reeds sound for the length of the tone plus
 * their fall, while strings and bells ignore that length. Nothing is kept between calls, so equal
 * tones give equal samples.
 */
#include "instruments.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdint>
#include <numbers>

namespace {
constexpr float fullTurn = 2 * std::numbers::pi_v<float>;

std::size_t FramesIn(float seconds) { return std::size_t(seconds * songRate); }

// A linear congruential generator that relies on unsigned numbers wrapping around. The same number
// always gives the same sequence, which keeps songs reproducible.
class Dice {
public:
    explicit Dice(unsigned number) : state_(number * 2654435761u + 1) {}
    float operator()() {  // from -1 to 1
        state_ = state_ * 1664525 + 1013904223;
        return float(std::int32_t(state_)) / 0x1p31f;
    }

private:
    std::uint32_t state_;
};

// ---------------------------------------------------------------- reeds
struct Reeds {
    float dullFrom;      // hertz: above it the overtones fade
    float rise, fall;    // seconds
    float swell;         // how much a long note grows and shrinks again
    float octaveVolume;  // volume of the reed an octave below
};

// ReadWave has one more sample, which repeats the first, so that PlayReeds can interpolate after
// the last one without wrapping.
constexpr std::size_t waveLength = 2048;
using ReedWave = std::array<float, waveLength + 1>;

ReedWave WaveOf(float frequency, float dullFrom) {
    ReedWave wave{};
    float power = 0;
    // Stopping at 9000 hertz keeps overtones far below half of songRate, where they would fold
    // back as false tones. 440 hertz gets 20 of them. The frequency itself must be below the
    // limit, or power stays 0 and is divided by.
    for (int overtone = 1; float(overtone) * frequency < 9000; ++overtone) {
        const float height = float(overtone) * frequency / dullFrom;
        const float volume =
            std::pow(float(overtone), -0.8f) * std::exp(-height) * (overtone % 2 ? 1.f : 0.75f);
        power += volume * volume;
        for (std::size_t i = 0; i < wave.size(); ++i)  // different phases, to avoid a sharp peak
            wave[i] += volume * std::sin(fullTurn * float(overtone) * float(i) / waveLength +
                                         float(overtone * overtone) * 0.7f);
    }
    // Dividing by the root of power makes waves equally strong however many overtones they have.
    // Then low notes are raised: 110 hertz by 4 to the power of 0.3, about 1.5.
    const float highAreLouder = std::pow(440 / frequency, 0.3f);
    for (float& sample : wave) sample *= 0.25f * highAreLouder / std::sqrt(power);
    return wave;
}

// The bellows are drawn harder in the middle of a long note.
float BreathAt(float time, float length, const Reeds& reeds) {
    const auto soft = [](float part) { return part * part * (3 - 2 * part); };
    // Stops at the release, so that rise and swell keep their last value while the fall goes on
    // from there. A note released before it has fully risen thus fades without a jump.
    const float now = std::min(time, length);
    // Notes shorter than a second get only the start of the swell: one of 0.25 seconds reaches
    // sin(45°), about 0.71.
    const float swell = std::sin(fullTurn / 2 * std::min(now / std::max(length, 1.f), 1.f));
    const float left = 1 - (time - now) / reeds.fall;
    return soft(std::min(now / reeds.rise, 1.f)) * (1 - reeds.swell + reeds.swell * swell) *
           soft(std::max(left, 0.f));
}

std::vector<float> PlayReeds(const Tone& tone, const Reeds& reeds) {
    constexpr float beating = 2.1f;  // hertz by which the second reed is off
    struct {
        float frequency, left, right, place;
    } all[] = {{tone.frequency, 0.85f, 0.8f, 0},
               {tone.frequency + beating, 0.2f, 0.3f, 0.25f},
               {tone.frequency / 2, reeds.octaveVolume, reeds.octaveVolume, 0}};
    const ReedWave wave = WaveOf(tone.frequency, reeds.dullFrom * (0.7f + 0.3f * tone.loudness));
    std::vector<float> sound(2 * FramesIn(tone.seconds + reeds.fall));
    for (std::size_t i = 0; i < sound.size(); i += 2) {
        const float breath = tone.loudness * BreathAt(float(i / 2) / songRate, tone.seconds, reeds);
        for (auto& reed : all) {
            reed.place += reed.frequency / songRate;
            // Keeping only the fraction of a turn preserves precision in long notes. It also keeps
            // index below waveLength, so index + 1 is still in the table.
            reed.place -= std::floor(reed.place);
            const float place = reed.place * waveLength;
            const auto index = std::size_t(place);
            const float sample =
                breath * std::lerp(wave[index], wave[index + 1], place - float(index));
            sound[i] += reed.left * sample;
            sound[i + 1] += reed.right * sample;
        }
    }
    return sound;
}

// ---------------------------------------------------------------- strings
struct Strings {
    float ringing;         // seconds until nothing is heard
    float dullFrom;        // hertz: above it, plucking causes few overtones
    float damping;         // how much sooner high overtones fade, 0 to 0.5
    float fingerPosition;  // as a fraction of the string's length
};

// The string's shape when the finger lets go.
std::vector<float> PluckedShape(std::size_t length, const Strings& strings, const Tone& tone) {
    std::vector<float> shape(length);
    Dice dice(tone.number);
    const float dullFrom = strings.dullFrom * (0.6f + 0.5f * tone.loudness);
    float power = 0;
    for (int overtone = 1; float(overtone) * tone.frequency < 8000; ++overtone) {
        const float number = float(overtone);
        // Overtones that stand still under the finger are missing: at a position of 0.5, all even
        // ones would be. The dice change each volume by up to 15 percent, which tells strokes with
        // different numbers apart.
        const float volume = std::sin(fullTurn / 2 * number * strings.fingerPosition) / number *
                             std::exp(-number * tone.frequency / dullFrom) * (1 + 0.15f * dice());
        power += volume * volume;
        for (std::size_t i = 0; i < length; ++i)
            shape[i] += volume * std::sin(fullTurn * number * float(i) / float(length));
    }
    for (float& sample : shape) sample *= 0.4f / std::sqrt(power);
    return shape;
}

// A wave runs round the string and loses a little each time.
std::vector<float> PlayString(const Tone& tone, const Strings& strings) {
    // High notes run round the loop more often, so they lose less each time: at 600 hertz, half of
    // the damping is used.
    const float damping = strings.damping * std::min(300 / tone.frequency, 1.f);
    // One round must take songRate / frequency frames. The damping filter delays by about damping
    // frames, the array by whole frames, and the tuning filter by the rest. Guitar at 440 hertz:
    // 100.23 - 0.27 = 99.95, so whole is 99 and rest 0.95. Subtracting 0.3 keeps rest between 0.3
    // and 1.3; without the rest, high notes would be audibly out of tune.
    const float length = songRate / tone.frequency - damping;
    const auto whole = std::size_t(length - 0.3f);
    const float rest = length - float(whole), tuning = (1 - rest) / (1 + rest);
    // The loss for each round, such that a thousandth is left after the ringing time.
    const float kept = std::pow(0.001f, 1 / (tone.frequency * strings.ringing));
    std::vector<float> string = PluckedShape(whole, strings, tone);
    std::vector<float> sound(2 * FramesIn(strings.ringing));
    // The shape is a loop, so its last sample comes before its first. Starting the filters at 0
    // would cause a click.
    float before = string.back(), tunedIn = before, tunedOut = before;
    constexpr float rise = 0.004f * songRate;
    for (std::size_t i = 0, place = 0; i < sound.size(); i += 2, place = (place + 1) % whole) {
        const float now = string[place];
        const float damped = kept * std::lerp(now, before, damping);
        before = now;
        // An all-pass filter: it delays by a part of a frame without changing volumes. It needs
        // the previous input, so tunedIn may only be replaced afterwards.
        tunedOut = tuning * (damped - tunedOut) + tunedIn;
        tunedIn = damped;
        string[place] = tunedOut;
        const float frame = float(i / 2), left = 1 - frame / float(sound.size() / 2);
        // Fades in over 4 milliseconds and out over the last fifth, so that neither end clicks.
        sound[i] = sound[i + 1] =
            tone.loudness * now * std::min(frame / rise, 1.f) * std::min(left * 5, 1.f);
    }
    return sound;
}

// ---------------------------------------------------------------- bells
std::vector<float> PlayBell(const Tone& tone) {
    struct {
        float frequency, volume, seconds;
    } constexpr partials[] = {{1, 0.75f, 3.2f}, {2.76f, 0.17f, 1.4f}, {5.4f, 0.06f, 0.5f}};
    // The first partial must last longest, because it sets the size into which all of them are
    // added.
    std::vector<float> sound(2 * FramesIn(partials[0].seconds));
    for (const auto& partial : partials)
        for (std::size_t i = 0; i < 2 * FramesIn(partial.seconds); i += 2) {
            const float time = float(i / 2) / songRate, left = 1 - time / partial.seconds;
            const float volume = tone.loudness * partial.volume * left * left * left * left;
            const float rise = std::min(time / 0.003f, 1.f);
            const float sample =
                rise * volume *
                std::sin(fullTurn * std::fmod(tone.frequency * partial.frequency * time, 1.f));
            sound[i] += sample;
            sound[i + 1] += sample;
        }
    return sound;
}
}  // namespace

std::vector<float> Play(Instrument instrument, const Tone& tone) {
    switch (instrument) {
        // The numbers follow the order of the fields in Reeds and Strings.
        case Instrument::Accordion: return PlayReeds(tone, {1500, 0.07f, 0.12f, 0.2f, 0.15f});
        case Instrument::Bellows: return PlayReeds(tone, {600, 0.5f, 0.9f, 0.35f, 0});
        case Instrument::Guitar: return PlayString(tone, {2.4f, 2600, 0.4f, 0.21f});
        case Instrument::Harp: return PlayString(tone, {4.5f, 1500, 0.25f, 0.43f});
        case Instrument::Bass: return PlayString(tone, {2, 700, 0.5f, 0.3f});
        case Instrument::Bell: return PlayBell(tone);
    }
    return {};
}
