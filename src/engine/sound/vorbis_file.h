// An open Vorbis file, decoded piece by piece.
#pragma once
#include "sound_reader.h"

#include <memory>

struct OggVorbis_File;

class VorbisFile final : public ISoundReader {
public:
    static std::expected<VorbisFile, std::string> Open(const std::string& path);

    int Channels() const;  // one or two
    int Rate() const;
    std::int64_t Frames() const;  // a frame is one sample of every channel

    void Seek(std::int64_t frame) override;
    void RewindIfLooped() override;  // blends the end into the start
    std::expected<std::size_t, std::string> Read(std::span<std::int16_t> samples) override;

private:
    struct Close {
        void operator()(OggVorbis_File* file) const;
    };
    std::unique_ptr<OggVorbis_File, Close> file_;
};
