// What can be played: a sound of a file.
#pragma once
#include <cstdint>
#include <expected>
#include <memory>
#include <string>
#include <vector>

struct ISoundReader;
using OpenedSound = std::expected<std::unique_ptr<ISoundReader>, std::string>;

struct SoundClip {
    std::string name;
    int channels = 1, rate = 44100;
    std::vector<std::int16_t> samples;  // of all channels by turns

    // Long ones, such as music, have no samples here: they are decoded while they play.
    std::string file = {};
    std::int64_t framesInFile = 0;
    OpenedSound (*open)(const std::string& file) = nullptr;  // none: it's a Vorbis file

    bool IsStreamed() const { return !file.empty(); }
    float Length() const {  // seconds
        const std::int64_t frames =
            IsStreamed() ? framesInFile : std::int64_t(samples.size()) / channels;
        return float(double(frames) / rate);
    }
};

// A Vorbis file. The error says what is wrong with it.
std::expected<SoundClip, std::string> ReadSoundClip(const std::string& path);

// By its path below content/sounds: "board/swap". Each file is read once. None, and one line in the
// log, when there is no such sound or its file is broken.
const SoundClip* FindSoundClip(const std::string& name);
