/*
 * Encodes mono float samples with libavcodec's MP3 encoder and joins the packets into one string.
 * OpenEncoder sets up the codec; WriteMpeg then reuses one frame and one packet for the whole
 * sound, sending a part and collecting whatever packets are ready. A last send without a frame
 * drains what the encoder still holds.
 */
#include "mpeg_writer.h"

#include <algorithm>
#include <memory>
#include <stdexcept>

extern "C" {
#include <libavcodec/avcodec.h>
}

namespace {
struct AudioDeleter {
    // The library sets the pointer it's given to null. Here that's only the parameter.
    void operator()(AVCodecContext* encoder) const { avcodec_free_context(&encoder); }
    void operator()(AVFrame* frame) const { av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { av_packet_free(&packet); }
};

void ThrowIfFailed(int result) {
    if (result < 0) throw std::runtime_error("The sound can't be packed");
}

std::unique_ptr<AVCodecContext, AudioDeleter> OpenEncoder(int rate) {
    const AVCodec* const codec = avcodec_find_encoder(AV_CODEC_ID_MP3);
    std::unique_ptr<AVCodecContext, AudioDeleter> encoder(avcodec_alloc_context3(codec));
    // A context can be allocated without a codec, so both are checked.
    if (!codec || !encoder) ThrowIfFailed(-1);
    encoder->sample_fmt = AV_SAMPLE_FMT_FLTP;
    encoder->sample_rate = rate;
    encoder->ch_layout = AV_CHANNEL_LAYOUT_MONO;
    encoder->bit_rate = 64'000;
    encoder->flags |= AV_CODEC_FLAG_BITEXACT;
    ThrowIfFailed(avcodec_open2(encoder.get(), codec, nullptr));
    return encoder;
}
}  // namespace

// In this format, packets simply follow each other.
std::string WriteMpeg(std::span<const float> sound, int rate) {
    const auto encoder = OpenEncoder(rate);
    const std::unique_ptr<AVFrame, AudioDeleter> frame(av_frame_alloc());
    const std::unique_ptr<AVPacket, AudioDeleter> packet(av_packet_alloc());
    frame->format = encoder->sample_fmt;
    frame->ch_layout = encoder->ch_layout;
    frame->sample_rate = rate;
    // The frame size is known only once the encoder is open.
    frame->nb_samples = encoder->frame_size;
    ThrowIfFailed(av_frame_get_buffer(frame.get(), 0));
    const auto length = std::size_t(encoder->frame_size);

    std::string file;
    const auto encode = [&](const AVFrame* part) {
        ThrowIfFailed(avcodec_send_frame(encoder.get(), part));
        // A frame may give no packet or several, as the encoder holds some sound back.
        for (; avcodec_receive_packet(encoder.get(), packet.get()) == 0;
             av_packet_unref(packet.get()))
            file.append(reinterpret_cast<const char*>(packet->data), std::size_t(packet->size));
    };
    frame->pts = 0;
    for (std::size_t at = 0; at < sound.size(); at += length) {
        // The encoder may still refer to the samples of the last frame. In that case this gives
        // the frame a new buffer, so that they aren't overwritten.
        ThrowIfFailed(av_frame_make_writable(frame.get()));
        auto* const samples = reinterpret_cast<float*>(frame->data[0]);
        // Silence fills up the last frame. With a length of 1152, 3000 samples make three frames,
        // the last with 696 samples and 456 zeros.
        std::fill_n(samples, length, 0.0f);
        std::copy_n(&sound[at], std::min(length, sound.size() - at), samples);
        encode(frame.get());
        frame->pts += frame->nb_samples;
    }
    encode(nullptr);
    return file;
}
