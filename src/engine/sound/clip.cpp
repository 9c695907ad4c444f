#include "clip.h"

#include "engine/files/roots.h"
#include "foundation/files/file_directory.h"
#include "foundation/log/log.h"

#include <algorithm>
#include <cstring>
#include <map>
#include <memory>

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

namespace {
constexpr LogCategory clipLog{"Sound"};

std::size_t ReadFrom(void* target, std::size_t size, std::size_t count, void* source) {
    std::string_view& left = *static_cast<std::string_view*>(source);
    const std::size_t bytes = std::min(size * count, left.size());
    std::memcpy(target, left.data(), bytes);
    left.remove_prefix(bytes);
    return bytes / size;
}

struct VorbisFile {
    ~VorbisFile() { ov_clear(&file); }
    OggVorbis_File file{};
};

std::expected<SoundClip, std::string> ReadClip(const std::string& name) {
    const auto path = FileDirectory(fileRoots.content + "/sounds").GetPath(name + ".ogg");
    if (!path) return std::unexpected(path.error());
    const auto bytes = FileSystem::ReadAllBytes(*path);
    if (!bytes) return std::unexpected(bytes.error());
    auto clip = DecodeVorbis(*bytes);
    if (!clip) return std::unexpected(*path + ": " + clip.error());
    clip->name = name;
    return clip;
}
}  // namespace

std::expected<SoundClip, std::string> DecodeVorbis(std::string_view bytes) {
    VorbisFile vorbis;
    if (ov_open_callbacks(&bytes, &vorbis.file, nullptr, 0, {ReadFrom, nullptr, nullptr, nullptr}))
        return std::unexpected("this is no Vorbis file");
    const vorbis_info& info = *ov_info(&vorbis.file, -1);
    if (info.channels > 2) return std::unexpected("it has more than two channels");
    SoundClip clip{{}, info.channels, int(info.rate), {}};
    constexpr int littleEndian = 0, bytesPerSample = 2, withSign = 1;
    std::int16_t part[4096];
    for (int stream = 0;;) {
        const long read = ov_read(&vorbis.file, reinterpret_cast<char*>(part), sizeof part,
                                  littleEndian, bytesPerSample, withSign, &stream);
        if (read < 0) return std::unexpected("a part of it is damaged");
        if (read == 0) break;
        clip.samples.insert(clip.samples.end(), part, part + read / bytesPerSample);
    }
    if (clip.samples.empty()) return std::unexpected("it holds no sound");
    return clip;
}

const SoundClip* FindSoundClip(const std::string& name) {
    static std::map<std::string, std::unique_ptr<const SoundClip>> clips;
    const auto [found, isNew] = clips.try_emplace(fileRoots.content + '/' + name);
    if (!isNew) return found->second.get();
    auto clip = ReadClip(name);
    if (clip)
        found->second = std::make_unique<const SoundClip>(std::move(*clip));
    else
        Log::Error(clipLog, "No sound \"{0}\": {1}", name, clip.error());
    return found->second.get();
}
