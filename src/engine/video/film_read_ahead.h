// The next pictures of a film. The workers decode them, a few at a time, and share this object,
// because the film may be over before their work ends.
#pragma once
#include "engine/images/bitmap.h"
#include "film_file.h"

#include <atomic>
#include <deque>
#include <mutex>

class FilmReadAhead : public std::enable_shared_from_this<FilmReadAhead> {
public:
    // Head: reads only the head of the file, no pictures.
    enum class Wanted { Pictures, Head };
    FilmReadAhead(std::string file, Wanted wanted) : file_(std::move(file)), wanted_(wanted) {}

    // Has the workers decode the pictures from this second on.
    void Request(double time);
    // Decodes these pictures at once, on this thread.
    void DecodeNow(double time);

    struct State {
        bool isReady = false;  // the head has been read, and the first picture if wanted
        double length = 0;
        std::string failure;
    };
    State GetState() const;
    // The latest picture that is due at this second, if there is a new one. Give pictures back when
    // you don't need them any more, so that their memory is reused.
    std::optional<Bitmap> TakeLatest(double time);
    void Recycle(Bitmap picture);

private:
    struct DecodedPicture {
        double time;
        Bitmap picture;
    };
    void Decode();
    bool DecodeOne();
    bool HasEnough() const;

    const std::string file_;
    const Wanted wanted_;
    std::atomic<double> time_ = 0;

    std::mutex decoding_;           // held while decoding
    std::optional<FilmFile> film_;  // protected by "decoding_"

    mutable std::mutex mutex_;  // for everything below; never held while decoding
    State state_;
    std::deque<DecodedPicture> decoded_;
    std::vector<Bitmap> spare_;
    bool isAtWork_ = false, isOver_ = false;
};
