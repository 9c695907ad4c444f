// Plays a long clip: each part is decoded shortly before it is heard.
#pragma once
#include "clip.h"
#include "sound_reader.h"

#include <atomic>
#include <condition_variable>
#include <functional>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

class Stream {
public:
    Stream(unsigned source, const SoundClip& clip, float time, bool loops);
    ~Stream();  // also deletes the source
    Stream(const Stream&) = delete;

    void Pause(bool paused);
    void SetLoops(bool loops) { loops_ = loops; }
    void Feed();  // always call this on the same thread; it never blocks the others for long

private:
    std::optional<unsigned> TakeBuffer();
    void CollectBuffers();
    std::vector<std::int16_t> Decode();
    std::size_t Fill(std::span<std::int16_t> samples);
    void Queue(unsigned buffer, const std::vector<std::int16_t>& samples);
    void Fail(const std::string& why);

    const SoundClip clip_;  // a copy: films delete theirs before the sound has faded out
    const std::int64_t start_;
    std::unique_ptr<ISoundReader> file_;
    std::size_t fadeInFrames_;  // frames left until full volume
    bool isOver_ = false;
    std::atomic<bool> loops_;

    std::mutex mutex_;  // for everything below; never held while decoding
    const unsigned source_;
    std::vector<unsigned> buffers_, free_;
    bool paused_ = false;
};

// Feeds all streams, on a thread of its own or whenever the caller asks for it.
class StreamFeeder {
public:
    enum class By { Thread, Caller };

    // Nothing is decoded while canBeHeard returns false.
    StreamFeeder(By by, std::function<bool()> canBeHeard)
        : by_(by), canBeHeard_(std::move(canBeHeard)) {}
    ~StreamFeeder() { Stop(); }

    void Add(std::shared_ptr<Stream> stream);
    void Remove(const std::shared_ptr<Stream>& stream);
    void Feed();
    void Stop();  // for good

private:
    void Run();

    const By by_;
    const std::function<bool()> canBeHeard_;
    std::mutex mutex_;
    std::condition_variable changed_;
    std::vector<std::shared_ptr<Stream>> streams_;
    bool hasNew_ = false, isEnding_ = false;
    std::thread thread_;
};
