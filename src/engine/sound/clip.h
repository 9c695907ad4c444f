// Sounds that can be played, from files or from the web.
#pragma once
#include <atomic>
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
    std::vector<std::int16_t> samples;  // channels are interleaved

    // Long clips, such as music, have no samples here: they are decoded while they play.
    std::string file = {};
    std::int64_t framesInFile = 0;
    OpenedSound (*open)(const std::string& file) = nullptr;  // null: it's a Vorbis file

    // The mixer identifies clips by this number, because a later clip may have the same address.
    std::uint64_t number = ++lastNumber;
    static inline std::atomic<std::uint64_t> lastNumber = 0;

    bool IsStreamed() const { return !file.empty(); }
    float Length() const {  // seconds
        const std::int64_t frames =
            IsStreamed() ? framesInFile : std::int64_t(samples.size()) / channels;
        return float(double(frames) / rate);
    }
};

// Reads a Vorbis file. The error says what is wrong with it.
std::expected<SoundClip, std::string> ReadSoundClip(const std::string& path);

// Finds a sound by its path below content/sounds: "board/swap". If the file is missing or broken,
// returns null, and logs that once.
const SoundClip* FindSoundClip(const std::string& name);
