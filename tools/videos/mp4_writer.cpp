/*
 * Encodes pictures as MPEG-4 video and stereo sound as AAC into an MP4 file that grows in memory.
 * The constructor opens the tracks and writes the header, Add and AddSound feed the encoders, and
 * Finish drains them, writes the trailer and returns the bytes. Both tracks pass through
 * Parts::Encode and share its packet and file. Finish comes last and only once.
 */
#include "mp4_writer.h"

#include "engine/images/bitmap.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswscale/swscale.h>
}

namespace {
constexpr int pictureQuality = 8;  // from 1, the best, to 31
constexpr int keyFrameInterval = 48;
constexpr int soundBits = 128'000;  // per second

// FFmpeg reports failure as a negative number, so zero and positive results pass.
void Check(int result, const char* deed) {
    if (result < 0) throw std::runtime_error(std::string("The film library can't ") + deed);
}

struct TrackDeleter {
    void operator()(AVFormatContext* file) const {
        // Freeing the context doesn't free a buffer in memory, so it is closed here. Finish sets
        // pb to null when it takes the bytes.
        if (file->pb) {  // it wasn't finished
            std::uint8_t* bytes = nullptr;
            avio_close_dyn_buf(file->pb, &bytes);
            av_free(bytes);
        }
        avformat_free_context(file);
    }
    void operator()(AVCodecContext* encoder) const { avcodec_free_context(&encoder); }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
    void operator()(SwsContext* converter) const { sws_freeContext(converter); }
};
template <class T> using Owned = std::unique_ptr<T, TrackDeleter>;

struct Track {
    // Belongs to the file's context, which frees it.
    AVStream* stream = nullptr;
    Owned<AVCodecContext> encoder;
    Owned<AVFrame> frame;
};
}  // namespace

struct Mp4Writer::Parts {
    Track Open(AVCodecID codec, const auto& configure) {
        Track track{avformat_new_stream(file.get(), nullptr), nullptr,
                    Owned<AVFrame>(av_frame_alloc())};
        const AVCodec* const known = avcodec_find_encoder(codec);
        track.encoder.reset(avcodec_alloc_context3(known));
        if (!track.encoder || !track.stream) Check(-1, "make a track");
        AVCodecContext& encoder = *track.encoder;
        // A single thread and the bit-exact flag keep the output repeatable. MP4 stores the
        // encoder's setup once in its header, hence the global one; the flags only count if set
        // before avcodec_open2.
        encoder.thread_count = 1;
        encoder.flags |= AV_CODEC_FLAG_BITEXACT | AV_CODEC_FLAG_GLOBAL_HEADER;
        configure(encoder, *track.frame);
        Check(avcodec_open2(&encoder, known, nullptr), "open an encoder");
        Check(avcodec_parameters_from_context(track.stream->codecpar, &encoder), "make a track");
        // Only a wish: writing the header may change the stream's time base, so Encode rescales
        // every packet.
        track.stream->time_base = encoder.time_base;
        return track;
    }

    // Without a frame, writes what the encoder still has.
    void Encode(Track& track, const AVFrame* frame) {
        Check(avcodec_send_frame(track.encoder.get(), frame), "encode a part");
        // One frame can yield no packet or several, because B-frames make the encoder hold
        // pictures back. The loop stops when it wants more input or is drained.
        while (avcodec_receive_packet(track.encoder.get(), packet.get()) == 0) {
            // Set before rescaling, so for pictures 1 lasts exactly one picture.
            packet->duration =
                std::max<std::int64_t>(packet->duration, 1);  // the last packet has none
            av_packet_rescale_ts(packet.get(), track.encoder->time_base, track.stream->time_base);
            packet->stream_index = track.stream->index;
            // Takes over the packet's data and leaves it blank for reuse; it also orders the
            // packets of both tracks by time.
            Check(av_interleaved_write_frame(file.get(), packet.get()), "write a part");
        }
    }

    Owned<AVFormatContext> file;
    Owned<AVPacket> packet{av_packet_alloc()};
    Track pictures, sound;
    Owned<SwsContext> converter;
};

Mp4Writer::Mp4Writer(int width, int height, int picturesPerSecond, int soundRate)
    : parts_(std::make_unique<Parts>()) {
    av_log_set_level(AV_LOG_ERROR);
    AVFormatContext* made = nullptr;
    Check(avformat_alloc_output_context2(&made, nullptr, "mp4", nullptr),
          "write this kind of file");
    // Owned from here on, so that a later error frees it.
    parts_->file.reset(made);
    made->flags |= AVFMT_FLAG_BITEXACT;
    Check(avio_open_dyn_buf(&made->pb), "begin");

    parts_->pictures = parts_->Open(AV_CODEC_ID_MPEG4, [&](AVCodecContext& c, AVFrame& frame) {
        frame.width = c.width = width;
        frame.height = c.height = height;
        c.pix_fmt = AV_PIX_FMT_YUV420P;
        frame.format = c.pix_fmt;
        // One tick is one picture, which lets Add count pts in steps of 1.
        c.time_base = {1, picturesPerSecond};
        c.framerate = {picturesPerSecond, 1};
        c.gop_size = keyFrameInterval;
        c.max_b_frames = 2;
        c.flags |= AV_CODEC_FLAG_QSCALE | AV_CODEC_FLAG_4MV;
        // With QSCALE the quality is fixed and the bit rate varies. The encoder expects lambda
        // units: 8 * 118 = 944.
        c.global_quality = FF_QP2LAMBDA * pictureQuality;
        c.mb_decision = FF_MB_DECISION_RD;
        frame.quality = c.global_quality;
    });
    Check(av_frame_get_buffer(parts_->pictures.frame.get(), 0), "take pictures");
    if (soundRate > 0)
        parts_->sound = parts_->Open(AV_CODEC_ID_AAC, [&](AVCodecContext& c, AVFrame& frame) {
            c.sample_fmt = AV_SAMPLE_FMT_FLTP;
            frame.format = c.sample_fmt;
            frame.sample_rate = c.sample_rate = soundRate;
            c.ch_layout = AV_CHANNEL_LAYOUT_STEREO;
            frame.ch_layout = c.ch_layout;
            c.bit_rate = soundBits;
            c.time_base = {1, soundRate};
        });
    // Needs all tracks in place, as none can be added after the header.
    Check(avformat_write_header(made, nullptr), "begin");
}

Mp4Writer::~Mp4Writer() = default;

void Mp4Writer::Add(const Bitmap& picture) {
    AVFrame& frame = *parts_->pictures.frame;
    // The converter is made for the first picture's size, so all later ones must match it.
    const bool isFirst = !parts_->converter;
    if (isFirst)
        parts_->converter.reset(sws_getContext(picture.width, picture.height, AV_PIX_FMT_RGBA,
                                               frame.width, frame.height, AV_PIX_FMT_YUV420P,
                                               SWS_BILINEAR | SWS_ACCURATE_RND | SWS_BITEXACT,
                                               nullptr, nullptr, nullptr));
    frame.pts = isFirst ? 0 : frame.pts + 1;
    // The encoder may still refer to the last picture's buffer; this gives the frame a new one if
    // so.
    Check(av_frame_make_writable(&frame), "take a picture");
    const auto* const row = reinterpret_cast<const std::uint8_t*>(picture.pixels.data());
    const int rowLength = picture.width * 4;
    sws_scale(parts_->converter.get(), &row, &rowLength, 0, picture.height, frame.data,
              frame.linesize);
    parts_->Encode(parts_->pictures, &frame);
}

// Needs a soundRate above 0, or there is no frame. Time starts at 0 here, so a second call would
// overlap the first.
void Mp4Writer::AddSound(std::span<const float> samples) {
    AVFrame& frame = *parts_->sound.frame;
    frame.nb_samples = parts_->sound.encoder->frame_size;
    Check(av_frame_get_buffer(&frame, 0), "take sound");
    const std::size_t inFrame = std::size_t(frame.nb_samples);
    frame.pts = 0;
    // Counts samples per side. With 1024 in a frame, 3000 values are 1500 per side: two frames,
    // the second with 476 samples and then 548 of silence.
    for (std::size_t start = 0; start * 2 < samples.size(); start += inFrame) {
        Check(av_frame_make_writable(&frame), "take sound");
        for (std::size_t i = 0; i < inFrame; ++i)
            for (std::size_t side = 0; side < 2; ++side) {
                const std::size_t at = (start + i) * 2 + side;
                reinterpret_cast<float*>(frame.data[side])[i] =
                    at < samples.size() ? samples[at] : 0;
            }
        parts_->Encode(parts_->sound, &frame);
        frame.pts += frame.nb_samples;
    }
}

std::string Mp4Writer::Finish() {
    parts_->Encode(parts_->pictures, nullptr);
    if (parts_->sound.encoder) parts_->Encode(parts_->sound, nullptr);
    Check(av_write_trailer(parts_->file.get()), "finish");
    std::uint8_t* bytes = nullptr;
    // Clearing pb keeps TrackDeleter from closing the buffer again.
    const int count = avio_close_dyn_buf(std::exchange(parts_->file->pb, nullptr), &bytes);
    std::string file(reinterpret_cast<const char*>(bytes), std::size_t(std::max(count, 0)));
    av_free(bytes);
    return file;
}
