// An open Vorbis file, decoded bit by bit.
#pragma once
#include <cstdint>
#include <expected>
#include <memory>
#include <span>
#include <string>

struct OggVorbis_File;

class VorbisFile {
public:
    static std::expected<VorbisFile, std::string> Open(const std::string& path);

    int Channels() const;  // one or two
    int Rate() const;
    std::int64_t Frames() const;  // each is a sample of every channel

    void GoTo(std::int64_t frame) const;
    void GoRound() const;  // to the start, and blends it with the end
    // How many samples came: less than there is room for, and none at the end. The error is what
    // is wrong with the file.
    std::expected<std::size_t, std::string> Read(std::span<std::int16_t> samples) const;

private:
    struct Close {
        void operator()(OggVorbis_File* file) const;
    };
    std::unique_ptr<OggVorbis_File, Close> file_;
};
