/*
 * Encodes interleaved float samples into an Ogg Vorbis stream in memory. The constructor builds a
 * chain of library states, and Write runs them once: the three header packets, then the sound in
 * parts, then the end mark. The encoder's packets go into the stream, which groups them into
 * pages, and the pages are appended to one string. Write moves that string out after ending the
 * encoder, so a writer serves a single sound.
 */
#include "vorbis_writer.h"

#include <algorithm>
#include <stdexcept>
#include <vorbis/vorbisenc.h>

namespace {
void Add(const ogg_page& page, std::string& file) {
    file.append(reinterpret_cast<const char*>(page.header), std::size_t(page.header_len));
    file.append(reinterpret_cast<const char*>(page.body), std::size_t(page.body_len));
}

class VorbisWriter {
public:
    VorbisWriter(int channels, int rate, float quality) : channels_(channels) {
        constexpr int streamNumber = 1;  // always the same, so that the bytes don't differ
        vorbis_info_init(&info_);
        if (vorbis_encode_init_vbr(&info_, channels, rate, quality))
            throw std::runtime_error("The Vorbis library refuses this kind of sound");
        vorbis_comment_init(&comment_);
        vorbis_analysis_init(&analysis_, &info_);
        vorbis_block_init(&analysis_, &block_);
        ogg_stream_init(&stream_, streamNumber);
    }
    // Clears in the reverse order of construction, because the block refers to the analysis state,
    // and that to info_.
    ~VorbisWriter() {
        ogg_stream_clear(&stream_);
        vorbis_block_clear(&block_);
        vorbis_dsp_clear(&analysis_);
        vorbis_comment_clear(&comment_);
        vorbis_info_clear(&info_);
    }
    // The library's states point to the members beside them and own memory that the destructor
    // frees. A copy would share both.
    VorbisWriter(const VorbisWriter&) = delete;

    std::string Write(const std::vector<float>& sound) {
        WriteHeader();
        constexpr std::size_t part = 4096;
        // The division drops an incomplete frame at the end.
        const std::size_t frames = sound.size() / std::size_t(channels_);
        for (std::size_t from = 0; from < frames; from += part) {
            const std::size_t count = std::min(part, frames - from);
            float** const room = vorbis_analysis_buffer(&analysis_, int(count));
            // Sorts the samples by channel. In stereo with from = 4096, i = 5 puts sound[8197]
            // into room[1][2].
            for (std::size_t i = 0; i < count * std::size_t(channels_); ++i)
                room[i % std::size_t(channels_)][i / std::size_t(channels_)] =
                    sound[from * std::size_t(channels_) + i];
            vorbis_analysis_wrote(&analysis_, int(count));
            WriteBlocks();
        }
        vorbis_analysis_wrote(&analysis_, 0);  // the end
        WriteBlocks();
        return std::move(file_);
    }

private:
    void WriteHeader() {
        ogg_packet packets[3];
        vorbis_analysis_headerout(&analysis_, &comment_, &packets[0], &packets[1], &packets[2]);
        for (ogg_packet& packet : packets) ogg_stream_packetin(&stream_, &packet);
        // Flushes even a page that isn't full, because the sound has to begin on a page of its own
        // after the headers.
        for (ogg_page page; ogg_stream_flush(&stream_, &page);) Add(page, file_);
    }

    // The encoder holds samples back until they fill a block, so a call may add nothing to the
    // file.
    void WriteBlocks() {
        while (vorbis_analysis_blockout(&analysis_, &block_) == 1) {
            vorbis_analysis(&block_, nullptr);
            vorbis_bitrate_addblock(&block_);
            for (ogg_packet packet; vorbis_bitrate_flushpacket(&analysis_, &packet);)
                ogg_stream_packetin(&stream_, &packet);
            // Full pages come out here. The last packet carries the end mark, which makes the
            // stream give out the last page too, however short.
            for (ogg_page page; ogg_stream_pageout(&stream_, &page);) Add(page, file_);
        }
    }

    const int channels_;
    vorbis_info info_;
    vorbis_comment comment_;
    vorbis_dsp_state analysis_;
    vorbis_block block_;
    ogg_stream_state stream_;
    std::string file_;
};
}  // namespace

std::string WriteVorbis(const std::vector<float>& sound, int channels, int rate, float quality) {
    return VorbisWriter(channels, rate, quality).Write(sound);
}
