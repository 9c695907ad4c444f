#include "sound_in_memory.h"

#include "engine/sound/sound_reader.h"
#include "film_file.h"

#include <sys/mman.h>
#include <unistd.h>

static constexpr std::size_t maxSamples = 2 * std::size_t(filmSoundRate) * 60;

static std::expected<SoundClip, std::string> ReadAllOf(ISoundReader& reader) {
    SoundClip clip{.name = "", .channels = 2, .rate = filmSoundRate};
    while (clip.samples.size() < maxSamples) {
        std::int16_t some[4096];
        const auto count = reader.Read(some);
        if (!count) return std::unexpected(count.error());
        if (*count == 0) break;
        clip.samples.insert(clip.samples.end(), some, some + *count);
    }
    if (clip.samples.empty()) return std::unexpected("it contains no sound");
    return clip;
}

// The libraries can only read files, so the bytes go into one that exists only in memory.
std::expected<SoundClip, std::string> ReadSoundInMemory(std::string_view bytes) {
    const int file = memfd_create("sound", MFD_CLOEXEC);
    if (file < 0) return std::unexpected("there isn't enough memory");
    std::expected<SoundClip, std::string> clip = std::unexpected("there isn't enough memory");
    if (write(file, bytes.data(), bytes.size()) == ssize_t(bytes.size())) {
        const OpenedSound opened = OpenSoundOfFilm("/proc/self/fd/" + std::to_string(file));
        clip = opened ? ReadAllOf(**opened) : std::unexpected(opened.error());
    }
    close(file);
    return clip;
}
