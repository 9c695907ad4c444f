// The pictures of a film that come next. They are decoded by the workers, a few at a time, and
// belong to both sides: the film may be over before such work ends.
#pragma once
#include "engine/images/bitmap.h"
#include "film_file.h"

#include <atomic>
#include <deque>
#include <mutex>

class DecodedAhead : public std::enable_shared_from_this<DecodedAhead> {
public:
    // Without pictures only the head is read.
    enum class Wanted { Pictures, Head };
    DecodedAhead(std::string file, Wanted wanted) : file_(std::move(file)), wanted_(wanted) {}

    // Sees to it that there are pictures for this second and those that follow.
    void Request(double time);
    // The same at once, on this thread.
    void WaitFor(double time);

    struct State {
        bool isReady = false;  // the head is read, and the first picture there
        double length = 0;
        std::string failure;
    };
    State Ask() const;
    // The latest one that is due at this second, if there is a new one. Pictures that aren't
    // needed any more are given back, which saves their memory.
    std::optional<Bitmap> Take(double time);
    void GiveBack(Bitmap picture);

private:
    struct Due {
        double time;
        Bitmap picture;
    };
    void Decode();
    bool DecodeOne();
    bool HasEnough() const;

    const std::string file_;
    const Wanted wanted_;
    std::atomic<double> time_ = 0;

    std::mutex decoding_;           // held by whoever does it
    std::optional<FilmFile> film_;  // theirs

    mutable std::mutex mutex_;  // of what follows; never held while something is decoded
    State state_;
    std::deque<Due> due_;
    std::vector<Bitmap> spare_;
    bool isAtWork_ = false, isOver_ = false;
};
