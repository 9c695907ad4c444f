// What can be played: a sound of a file, decoded when it is read.
#pragma once
#include <cstdint>
#include <expected>
#include <string>
#include <string_view>
#include <vector>

struct SoundClip {
    std::string name;
    int channels = 1, rate = 44100;
    std::vector<std::int16_t> samples;  // of all channels by turns

    float Length() const { return float(samples.size()) / float(channels * rate); }  // seconds
};

// The bytes of a Vorbis file. The error says what is wrong with them.
std::expected<SoundClip, std::string> DecodeVorbis(std::string_view bytes);

// By its path below content/sounds: "board/swap". Each file is read once. None, and one line in the
// log, when there is no such sound or its file is broken.
const SoundClip* FindSoundClip(const std::string& name);
