#include "clip.h"

#include "engine/files/roots.h"
#include "foundation/files/file_directory.h"
#include "foundation/log/log.h"
#include "vorbis_file.h"

#include <map>

namespace {
constexpr LogCategory clipLog{"Sound"};
constexpr int longestWholeClip = 10;  // seconds

std::expected<SoundClip, std::string> FindAndRead(const std::string& name) {
    const auto path = FileDirectory(fileRoots.content + "/sounds").GetPath(name + ".ogg");
    if (!path) return std::unexpected(path.error());
    if (!FileSystem::FileExists(*path)) return std::unexpected("there is no file " + *path);
    auto clip = ReadSoundClip(*path);
    if (!clip) return std::unexpected(*path + ": " + clip.error());
    clip->name = name;
    return clip;
}
}  // namespace

std::expected<SoundClip, std::string> ReadSoundClip(const std::string& path) {
    auto file = VorbisFile::Open(path);
    if (!file) return std::unexpected(file.error());
    SoundClip clip{{}, file->Channels(), file->Rate(), {}};
    if (file->Frames() > longestWholeClip * clip.rate) {
        clip.file = path;
        clip.framesInFile = file->Frames();
        return clip;
    }
    std::int16_t part[4096];
    for (;;) {
        const auto read = file->Read(part);
        if (!read) return std::unexpected(read.error());
        if (*read == 0) return clip;
        clip.samples.insert(clip.samples.end(), part, part + *read);
    }
}

const SoundClip* FindSoundClip(const std::string& name) {
    static std::map<std::string, std::unique_ptr<const SoundClip>> clips;
    const auto [found, isNew] = clips.try_emplace(fileRoots.content + '/' + name);
    if (!isNew) return found->second.get();
    auto clip = FindAndRead(name);
    if (clip)
        found->second = std::make_unique<const SoundClip>(std::move(*clip));
    else
        Log::Error(clipLog, "The sound \"{0}\" can't be loaded: {1}", name, clip.error());
    return found->second.get();
}
