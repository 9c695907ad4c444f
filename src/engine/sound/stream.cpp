#include "stream.h"

#include "foundation/log/log.h"
#include "vorbis_file.h"

#include <AL/al.h>
#include <algorithm>

namespace {
constexpr LogCategory streamLog{"Sound"};
constexpr std::size_t framesInPart = 4096, partsAhead = 8;  // 0.7 s
constexpr std::size_t framesOfRise = 441;  // avoids a click when starting within a track
constexpr std::chrono::milliseconds betweenFeeds(100);
}  // namespace

static OpenedSound OpenVorbis(const std::string& path) {
    auto file = VorbisFile::Open(path);
    if (!file) return std::unexpected(std::move(file.error()));
    return std::make_unique<VorbisFile>(std::move(*file));
}

// ---------------------------------------------------------------- one stream
Stream::Stream(unsigned source, const SoundClip& clip, float time, bool loops)
    : clip_(clip),
      start_(std::int64_t(double(time) * clip.rate)),
      fadeInFrames_(start_ > 0 ? framesOfRise : 0),
      loops_(loops),
      source_(source),
      buffers_(partsAhead) {
    alGenBuffers(ALsizei(buffers_.size()), buffers_.data());
    free_ = buffers_;
}

Stream::~Stream() {
    alDeleteSources(1, &source_);
    alDeleteBuffers(ALsizei(buffers_.size()), buffers_.data());
}

void Stream::Pause(bool paused) {
    const std::lock_guard lock(mutex_);
    paused_ = paused;
    (paused ? alSourcePause : alSourcePlay)(source_);
}

// Never feeds more than partsAhead: a disconnected device takes everything at once, and would never
// be full.
void Stream::Feed() {
    for (std::size_t part = 0; part < partsAhead && !isOver_; ++part) {
        const auto buffer = TakeBuffer();
        if (!buffer) return;
        const std::vector<std::int16_t> samples = Decode();
        isOver_ = isOver_ || samples.empty();
        if (!samples.empty()) Queue(*buffer, samples);
    }
}

std::optional<unsigned> Stream::TakeBuffer() {
    const std::lock_guard lock(mutex_);
    CollectBuffers();
    if (free_.empty()) return {};
    const unsigned buffer = free_.back();
    free_.pop_back();
    return buffer;
}

void Stream::CollectBuffers() {
    ALint heard = 0;
    alGetSourcei(source_, AL_BUFFERS_PROCESSED, &heard);
    for (; heard > 0; --heard) alSourceUnqueueBuffers(source_, 1, &free_.emplace_back());
}

void Stream::Queue(unsigned buffer, const std::vector<std::int16_t>& samples) {
    const std::lock_guard lock(mutex_);
    alBufferData(buffer, clip_.channels == 1 ? AL_FORMAT_MONO16 : AL_FORMAT_STEREO16,
                 samples.data(), ALsizei(samples.size() * sizeof(std::int16_t)), clip_.rate);
    ALint state = 0;
    alGetSourcei(source_, AL_SOURCE_STATE, &state);
    const bool stands = state == AL_INITIAL || state == AL_STOPPED;
    if (stands) CollectBuffers();  // otherwise it would play the old buffers again
    alSourceQueueBuffers(source_, 1, &buffer);
    if (stands && !paused_) alSourcePlay(source_);
}

std::vector<std::int16_t> Stream::Decode() {
    if (!file_) {
        auto file = (clip_.open ? clip_.open : OpenVorbis)(clip_.file);
        if (!file) return Fail(file.error()), std::vector<std::int16_t>();
        file_ = std::move(*file);
        file_->Seek(start_ % clip_.framesInFile);
    }
    std::vector<std::int16_t> samples(framesInPart * std::size_t(clip_.channels));
    samples.resize(Fill(samples));
    for (std::size_t i = 0; i < samples.size() && fadeInFrames_ > 0; ++i) {
        samples[i] =
            std::int16_t(samples[i] * int(framesOfRise - fadeInFrames_) / int(framesOfRise));
        if ((i + 1) % std::size_t(clip_.channels) == 0) --fadeInFrames_;
    }
    return samples;
}

std::size_t Stream::Fill(std::span<std::int16_t> samples) {
    std::size_t filled = 0;
    for (bool wentBack = false; filled < samples.size();) {
        const auto read = file_->Read(samples.subspan(filled));
        if (!read) {
            Fail(read.error());
            break;
        }
        filled += *read;
        if (*read == 0) {
            if (!loops_ || wentBack) break;
            file_->RewindIfLooped();
        }
        wentBack = *read == 0;
    }
    return filled;
}

void Stream::Fail(const std::string& why) {
    isOver_ = true;
    Log::Error(streamLog, "The sound \"{0}\" ends early: {1}: {2}", clip_.name, clip_.file, why);
}

// ---------------------------------------------------------------- all of them
void StreamFeeder::Stop() {
    {
        const std::lock_guard lock(mutex_);
        isEnding_ = true;
        streams_.clear();
    }
    changed_.notify_one();
    if (thread_.joinable()) thread_.join();
}

void StreamFeeder::Add(std::shared_ptr<Stream> stream) {
    {
        const std::lock_guard lock(mutex_);
        streams_.push_back(std::move(stream));
        hasNew_ = true;
    }
    changed_.notify_one();
    if (by_ == By::Thread && !thread_.joinable()) thread_ = std::thread([this] { Run(); });
}

void StreamFeeder::Remove(const std::shared_ptr<Stream>& stream) {
    const std::lock_guard lock(mutex_);
    std::erase(streams_, stream);
}

void StreamFeeder::Feed() {
    std::unique_lock lock(mutex_);
    const std::vector<std::shared_ptr<Stream>> streams = streams_;
    lock.unlock();
    if (streams.empty() || !canBeHeard_()) return;
    for (const auto& stream : streams) stream->Feed();
}

void StreamFeeder::Run() {
    std::unique_lock lock(mutex_);
    while (!isEnding_) {
        hasNew_ = false;
        lock.unlock();
        Feed();
        lock.lock();
        const auto isAsked = [this] { return isEnding_ || hasNew_; };
        if (streams_.empty())
            changed_.wait(lock, isAsked);
        else
            changed_.wait_for(lock, betweenFeeds, isAsked);
    }
}
