/*
 * Turns a text into a recipe of short sounds laid out in time. Murmur derives one pitch from the
 * voice, then walks over the text once: a letter gets a layer from HumOf that starts at the
 * running time, and anything else only moves the time on.
 */
#include "murmur.h"

#include <cctype>

namespace {
constexpr std::string_view vowels = "aeiouy";

// The pitch of a voice, in steps of the scale. All are below middle C.
float PitchOf(std::string_view voice) {
    // Being unsigned, the sum may wrap around for long names. "ab" gives 97 * 31 + 98 = 3105, the
    // remainder 4 and the pitch -6.
    unsigned sum = 0;
    for (const char letter : voice) sum = sum * 31 + unsigned(letter);
    return -2 - float(sum % 7);
}

SoundLayer HumOf(char letter, float pitch) {
    const auto vowel = vowels.find(letter);
    if (vowel == vowels.npos)
        return {.wave = Wave::Noise,
                .note = pitch + 8,
                .width = 0.4f,
                .rise = 0.01f,
                .hold = 0.01f,
                .fade = 0.04f,
                .volume = 0.12f};
    // The place in the list raises the note: "u" is at 4, so it starts 2 steps above the pitch and
    // glides down to 1.6.
    const float note = pitch + float(vowel) * 0.5f;
    return {.wave = Wave::Sine,
            .note = note,
            .toNote = note - 0.4f,
            .rise = 0.03f,
            .hold = 0.06f,
            .fade = 0.1f};
}
}  // namespace

SoundRecipe Murmur(std::string_view voice, std::string_view text) {
    constexpr float vowelLength = 0.11f, consonantLength = 0.04f, breath = 0.09f;
    const float pitch = PitchOf(voice);
    SoundRecipe murmur{.peak = 0.4f, .layers = {}};
    float time = 0;
    for (const char one : text) {
        // A char can be negative, which isalpha doesn't accept, hence the cast.
        if (!std::isalpha(static_cast<unsigned char>(one))) {
            time += breath;
            continue;
        }
        const char letter = char(std::tolower(static_cast<unsigned char>(one)));
        SoundLayer hum = HumOf(letter, pitch);
        hum.start = time;
        time += hum.wave == Wave::Sine ? vowelLength : consonantLength;
        murmur.layers.push_back(hum);
    }
    return murmur;
}
