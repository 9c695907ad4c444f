/*
 * Decodes the pictures and the sound of films with FFmpeg. A Track opens the file for one kind of
 * stream, feeds its packets to a decoder and hands out one frame after another, forwards only.
 * FilmFile converts such frames to RGBA bitmaps, and FilmSoundReader converts them to 16-bit
 * stereo samples; each has a Track of its own, so neither moves the other's position. Inside,
 * errors are exceptions, which CatchErrors turns into the std::expected that callers get.
 */
#include "film_file.h"

#include "engine/images/bitmap.h"
#include "engine/sound/sound_reader.h"

#include <algorithm>
#include <dlfcn.h>
#include <stdexcept>

extern "C" {
#include <libavcodec/avcodec.h>
#include <libavformat/avformat.h>
#include <libswresample/swresample.h>
#include <libswscale/swscale.h>
}

namespace {
// ---------------------------------------------------------------- the libraries
// The libraries are only loaded when needed, because dozens of others come with them. If they were
// linked, all of those would be loaded at each start, even if no film is ever shown.
void* LoadLibrary(const char* name) {
    // Nothing closes the library again, so the function pointers taken from it stay valid until
    // the program ends.
    void* const library = dlopen(name, RTLD_LAZY);
    return library ? library : throw std::runtime_error(dlerror());
}

template <class Function> Function* FindFunction(void* library, const char* name) {
    void* const found = dlsym(library, name);
    return found ? reinterpret_cast<Function*>(found) : throw std::runtime_error(dlerror());
}

// The handles must come first, because the members below them are initialised in order and search
// in them. If anything is missing, the constructor throws, and the next call of Ffmpeg tries
// again.
struct Libraries {
    // The major version comes from the headers this was compiled with. Fields of the library's
    // structs are read directly here, so a library with another layout must not be loaded.
    void* const formats =  // also loads the codecs
        LoadLibrary("libavformat.so." AV_STRINGIFY(LIBAVFORMAT_VERSION_MAJOR));
    void* const scaling = LoadLibrary("libswscale.so." AV_STRINGIFY(LIBSWSCALE_VERSION_MAJOR));

// The type is taken from the header's declaration, so a pointer can't differ from what the header
// says. The "::" is needed because the member has the same name as the function.
#define OUT_OF(library, name) \
    decltype(::name)* const name = FindFunction<decltype(::name)>(library, #name)
    OUT_OF(formats, av_find_best_stream);
    OUT_OF(formats, av_frame_alloc);
    OUT_OF(formats, av_frame_free);
    OUT_OF(formats, av_log_set_level);
    OUT_OF(formats, av_packet_alloc);
    OUT_OF(formats, av_packet_free);
    OUT_OF(formats, av_packet_unref);
    OUT_OF(formats, av_read_frame);
    // dlsym also searches the libraries that the given one depends on, which is why the avcodec
    // and swr functions are found through "formats".
    OUT_OF(formats, avcodec_alloc_context3);
    OUT_OF(formats, avcodec_free_context);
    OUT_OF(formats, avcodec_open2);
    OUT_OF(formats, avcodec_parameters_to_context);
    OUT_OF(formats, avcodec_receive_frame);
    OUT_OF(formats, avcodec_send_packet);
    OUT_OF(formats, avformat_close_input);
    OUT_OF(formats, avformat_find_stream_info);
    OUT_OF(formats, avformat_open_input);
    OUT_OF(formats, swr_alloc_set_opts2);
    OUT_OF(formats, swr_convert);
    OUT_OF(formats, swr_free);
    OUT_OF(formats, swr_init);
    OUT_OF(scaling, sws_freeContext);
    OUT_OF(scaling, sws_getCachedContext);
    OUT_OF(scaling, sws_scale);
#undef OUT_OF
};

// The first call loads the libraries and may throw, so it has to happen inside CatchErrors.
const Libraries& Ffmpeg() {
    static const Libraries libraries;
    static const bool isSilent = (libraries.av_log_set_level(AV_LOG_QUIET), true);  // we log errors
    (void)isSilent;
    return libraries;
}

// Most of these functions take the address of a pointer and set it to null. That only changes the
// parameter here, which is a copy; unique_ptr looks after its own.
struct Free {
    void operator()(AVFormatContext* file) const { Ffmpeg().avformat_close_input(&file); }
    void operator()(AVCodecContext* decoder) const { Ffmpeg().avcodec_free_context(&decoder); }
    void operator()(AVFrame* frame) const { Ffmpeg().av_frame_free(&frame); }
    void operator()(AVPacket* packet) const { Ffmpeg().av_packet_free(&packet); }
    void operator()(SwrContext* converter) const { Ffmpeg().swr_free(&converter); }
    void operator()(SwsContext* converter) const { Ffmpeg().sws_freeContext(converter); }
};
template <class T> using Held = std::unique_ptr<T, Free>;

// ---------------------------------------------------------------- one track
std::runtime_error Damaged() { return std::runtime_error("part of it is damaged"); }

// The pictures or the sound of a file. Throws if the file is damaged. If it has no such track,
// IsOpen returns false.
class Track {
public:
    Track(const std::string& path, AVMediaType type) {
        AVFormatContext* opened = nullptr;
        if (Ffmpeg().avformat_open_input(&opened, path.c_str(), nullptr, nullptr) < 0)
            throw std::runtime_error("this isn't a film");
        // Owned from here on, so the file is also closed if something below throws.
        file_.reset(opened);
        if (Ffmpeg().avformat_find_stream_info(opened, nullptr) < 0) throw Damaged();
        const AVCodec* codec = nullptr;
        // This also picks the decoder. The number is negative if there is no such stream or no
        // decoder for it, and the track then stays closed without an error.
        const int number = Ffmpeg().av_find_best_stream(opened, type, -1, -1, &codec, 0);
        if (number < 0) return;
        for (unsigned i = 0; i < opened->nb_streams; ++i)
            if (int(i) != number) opened->streams[i]->discard = AVDISCARD_ALL;
        // The stream belongs to file_ and is freed with it.
        stream_ = opened->streams[number];
        decoder_.reset(Ffmpeg().avcodec_alloc_context3(codec));
        if (!decoder_ ||
            Ffmpeg().avcodec_parameters_to_context(decoder_.get(), stream_->codecpar) < 0 ||
            Ffmpeg().avcodec_open2(decoder_.get(), codec, nullptr) < 0)
            throw Damaged();
    }

    bool IsOpen() const { return decoder_ != nullptr; }
    const AVCodecContext& Decoder() const { return *decoder_; }
    // The duration is in millionths of a second: 2500000 gives 2.5. An unknown one is a negative
    // number, which FilmFile::Parts rejects.
    double Length() const { return double(file_->duration) / AV_TIME_BASE; }
    // The inverse of the average rate: 30000/1001 pictures a second give 1001/30000, about 0.033
    // seconds. Returns 0 if the rate isn't known.
    double PictureLength() const {
        const AVRational perSecond = stream_->avg_frame_rate;
        return perSecond.num > 0 ? av_q2d(av_inv_q(perSecond)) : 0;
    }

    // Null at the end. The frame is valid until the next call.
    const AVFrame* Next() {
        // A decoder may need several packets before it returns a frame, or return several for one
        // packet. More is only sent once it has nothing left to give, so it has room for the
        // packet.
        for (;;) {
            const int result = Ffmpeg().avcodec_receive_frame(decoder_.get(), frame_.get());
            if (result == 0) return frame_.get();
            if (result == AVERROR_EOF) return nullptr;
            if (result != AVERROR(EAGAIN)) throw Damaged();
            SendMore();
        }
    }

    // Counted from the start of the stream, which needn't be 0. With a time base of 1/90000, a
    // start of 9000 and a timestamp of 18000, the result is 0.1 seconds.
    double TimeOf(const AVFrame& frame) const {
        const std::int64_t first = stream_->start_time == AV_NOPTS_VALUE ? 0 : stream_->start_time;
        return double(frame.best_effort_timestamp - first) * av_q2d(stream_->time_base);
    }

private:
    void SendMore() {
        int result = 0;
        do {
            // Each read puts new data into the packet, so the data of the last one must be
            // released first.
            Ffmpeg().av_packet_unref(packet_.get());
            result = Ffmpeg().av_read_frame(file_.get(), packet_.get());
        } while (result == 0 && packet_->stream_index != stream_->index);
        // The end of the file is no error: the decoder is then told to give out its remaining
        // frames.
        if (result != 0 && result != AVERROR_EOF) throw Damaged();
        // Without a packet, the decoder returns what it still has.
        if (Ffmpeg().avcodec_send_packet(decoder_.get(), result == 0 ? packet_.get() : nullptr) < 0)
            throw Damaged();
    }

    Held<AVFormatContext> file_;
    AVStream* stream_ = nullptr;
    Held<AVCodecContext> decoder_;
    // Runs before the body of the constructor, so this is where a missing library shows up first.
    Held<AVFrame> frame_{Ffmpeg().av_frame_alloc()};
    Held<AVPacket> packet_{Ffmpeg().av_packet_alloc()};
};

template <class Work> auto CatchErrors(const Work& work)
    -> std::expected<decltype(work()), std::string> {
    try {
        return work();
    } catch (const std::exception& error) {  // including a picture too large for the memory
        return std::unexpected(error.what());
    }
}
}  // namespace

// ---------------------------------------------------------------- pictures
struct FilmFile::Parts {
    explicit Parts(const std::string& path) : track(path, AVMEDIA_TYPE_VIDEO) {
        if (!track.IsOpen()) throw std::runtime_error("it has no pictures");
        // Convert computes the size of its buffer from these, so they must be positive.
        if (track.Decoder().width <= 0 || track.Decoder().height <= 0 || !(track.Length() > 0))
            throw Damaged();
    }

    void Convert(const AVFrame& frame, Bitmap& picture) {
        const int width = track.Decoder().width, height = track.Decoder().height;
        // The bitmap and the converter are set up for the decoder's size, so a frame of another
        // size can't be converted.
        if (frame.width != width || frame.height != height) throw Damaged();
        // The library either returns the old converter or frees it and makes a new one. Ownership
        // must be released first, or the old one would be freed twice.
        converter.reset(Ffmpeg().sws_getCachedContext(
            converter.release(), width, height, AVPixelFormat(frame.format), width, height,
            AV_PIX_FMT_RGBA, SWS_BILINEAR, nullptr, nullptr, nullptr));
        if (!converter) throw Damaged();
        constexpr std::size_t beyondTheEnd = 16;  // the library writes whole vectors
        const std::size_t pixels = std::size_t(width) * std::size_t(height);
        picture.width = width;
        picture.height = height;
        // For 1920 x 1080, that is 2073600 pixels and 16 spare ones, which are cut off again
        // below. Shrinking keeps the vector's memory, so a bitmap that is used again needn't
        // allocate.
        picture.pixels.resize(pixels + beyondTheEnd);
        std::uint8_t* const rows[] = {reinterpret_cast<std::uint8_t*>(picture.pixels.data())};
        const int rowLengths[] = {width * 4};
        Ffmpeg().sws_scale(converter.get(), frame.data, frame.linesize, 0, height, rows,
                           rowLengths);
        picture.pixels.resize(pixels);
    }

    Track track;
    Held<SwsContext> converter;
};

// These are defined here because Parts is incomplete in the header. A film that has been moved
// from has no parts, so nothing may be asked of it.
FilmFile::FilmFile(std::unique_ptr<Parts> parts) : parts_(std::move(parts)) {}
FilmFile::FilmFile(FilmFile&&) noexcept = default;
FilmFile::~FilmFile() = default;

std::expected<FilmFile, std::string> FilmFile::Open(const std::string& path) {
    return CatchErrors([&] { return FilmFile(std::make_unique<Parts>(path)); });
}

int FilmFile::Width() const { return parts_->track.Decoder().width; }
int FilmFile::Height() const { return parts_->track.Decoder().height; }
double FilmFile::Length() const { return parts_->track.Length(); }
double FilmFile::PictureLength() const { return parts_->track.PictureLength(); }

// Returns the time of the next picture, or an empty optional at the end. A picture before "from"
// is decoded but not converted: with 2.0, one at 1.96 returns 1.96 and leaves the bitmap as it
// was.
std::expected<std::optional<double>, std::string> FilmFile::Read(Bitmap& picture, double from) {
    return CatchErrors([&]() -> std::optional<double> {
        const AVFrame* const frame = parts_->track.Next();
        if (!frame) return {};
        const double time = parts_->track.TimeOf(*frame);
        if (time >= from) parts_->Convert(*frame, picture);
        return time;
    });
}

// ---------------------------------------------------------------- sound
namespace {
class FilmSoundReader final : public ISoundReader {
public:
    explicit FilmSoundReader(const std::string& path) : track_(path, AVMEDIA_TYPE_AUDIO) {
        // A film without sound isn't an error. converter_ stays null, Decode finds nothing, and
        // the first Read returns 0 like at the end.
        if (!track_.IsOpen()) return;
        const AVCodecContext& decoder = track_.Decoder();
        AVChannelLayout both = AV_CHANNEL_LAYOUT_STEREO, own = decoder.ch_layout;
        SwrContext* made = nullptr;
        Ffmpeg().swr_alloc_set_opts2(&made, &both, AV_SAMPLE_FMT_S16, filmSoundRate, &own,
                                     decoder.sample_fmt, decoder.sample_rate, 0, nullptr);
        // Held before it is initialised, so that it is freed if that fails.
        converter_.reset(made);
        if (!made || Ffmpeg().swr_init(made) < 0) throw Damaged();
    }

    // Only works from the start: everything before the frame is decoded and skipped.
    void Seek(std::int64_t frame) override {
        std::int16_t passed[channels * 1024];
        // Counts single samples, two for each frame: frame 3000 means 6000 samples, read in pieces
        // of at most 2048. An error or the end of the sound stops it early without a report.
        for (std::int64_t left = frame * channels; left > 0;) {
            const auto most = std::size_t(std::min<std::int64_t>(left, std::size(passed)));
            const auto read = Read({passed, most});
            if (!read || *read == 0) return;
            left -= std::int64_t(*read);
        }
    }
    void RewindIfLooped() override {}  // films don't loop

    std::expected<std::size_t, std::string> Read(std::span<std::int16_t> samples) override {
        return CatchErrors([&] {
            // Only decodes once the last frame is used up, so a call may return fewer samples than
            // asked for in the middle of a film. Only 0 means the end.
            if (next_ == decoded_.size()) Decode();
            const std::size_t count = std::min(samples.size(), decoded_.size() - next_);
            std::copy_n(decoded_.data() + next_, count, samples.data());
            next_ += count;
            return count;
        });
    }

private:
    static constexpr int channels = 2;

    // Leaves decoded_ empty at the end.
    void Decode() {
        decoded_.clear();
        next_ = 0;
        // The converter may keep its first samples back and return none. Without the loop, that
        // would look like the end.
        while (converter_ && decoded_.empty()) {
            const AVFrame* const frame = track_.Next();
            if (!frame) return;
            // Room for the frame at the new rate: 1024 samples that already have this rate get
            // 1280. The 256 cover the rounding down and samples kept from earlier frames. The
            // product is 64 bits wide so that it can't overflow, and a rate of 0 doesn't divide.
            const int most = int(std::int64_t(frame->nb_samples) * filmSoundRate /
                                 std::max(frame->sample_rate, 1)) +
                             256;
            decoded_.resize(std::size_t(most * channels));
            // One pointer is enough, because this format stores left and right in turn in a single
            // block.
            auto* const to = reinterpret_cast<std::uint8_t*>(decoded_.data());
            const int count = Ffmpeg().swr_convert(
                converter_.get(), const_cast<std::uint8_t**>(&to), most,
                const_cast<const std::uint8_t**>(frame->extended_data), frame->nb_samples);
            if (count < 0) throw Damaged();
            // The count is per channel, so 1000 means 2000 numbers. The unused room is cut off,
            // because Read takes the vector's size as the amount of sound.
            decoded_.resize(std::size_t(count * channels));
        }
    }

    Track track_;
    Held<SwrContext> converter_;
    std::vector<std::int16_t> decoded_;
    std::size_t next_ = 0;
};
}  // namespace

OpenedSound OpenSoundOfFilm(const std::string& path) {
    return CatchErrors(
        [&]() -> std::unique_ptr<ISoundReader> { return std::make_unique<FilmSoundReader>(path); });
}
