#include "vorbis_file.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

void VorbisFile::Close::operator()(OggVorbis_File* file) const {
    ov_clear(file);
    delete file;
}

std::expected<VorbisFile, std::string> VorbisFile::Open(const std::string& path) {
    VorbisFile opened;
    opened.file_.reset(new OggVorbis_File{});
    if (ov_fopen(path.c_str(), opened.file_.get()))
        return std::unexpected("this isn't a Vorbis file");
    if (opened.Channels() > 2) return std::unexpected("it has more than two channels");
    if (opened.Frames() <= 0) return std::unexpected("it contains no sound");
    return opened;
}

int VorbisFile::Channels() const { return ov_info(file_.get(), -1)->channels; }
int VorbisFile::Rate() const { return int(ov_info(file_.get(), -1)->rate); }
std::int64_t VorbisFile::Frames() const { return ov_pcm_total(file_.get(), -1); }
void VorbisFile::Seek(std::int64_t frame) { ov_pcm_seek(file_.get(), frame); }
void VorbisFile::RewindIfLooped() { ov_pcm_seek_lap(file_.get(), 0); }

std::expected<std::size_t, std::string> VorbisFile::Read(std::span<std::int16_t> samples) {
    constexpr int littleEndian = 0, bytesPerSample = 2, withSign = 1;
    int stream = 0;
    const long read =
        ov_read(file_.get(), reinterpret_cast<char*>(samples.data()), int(samples.size_bytes()),
                littleEndian, bytesPerSample, withSign, &stream);
    if (read < 0) return std::unexpected("part of it is damaged");
    return std::size_t(read) / bytesPerSample;
}
