#include "film_read_ahead.h"

#include "foundation/threads/workers.h"

static constexpr std::size_t picturesAhead = 8;  // a third of a second

void FilmReadAhead::Request(double time) {
    time_ = time;
    {
        const std::lock_guard lock(mutex_);
        if (isAtWork_ || isOver_ || decoded_.size() > picturesAhead / 2) return;
        isAtWork_ = true;
    }
    Workers::Run([self = shared_from_this()] {
        self->Decode();
        const std::lock_guard lock(self->mutex_);
        self->isAtWork_ = false;
    });
}

void FilmReadAhead::DecodeNow(double time) {
    time_ = time;
    Decode();
}

bool FilmReadAhead::HasEnough() const {
    const std::lock_guard lock(mutex_);
    return isOver_ || (decoded_.size() >= picturesAhead && decoded_.back().time >= time_);
}

void FilmReadAhead::Decode() {
    const std::lock_guard lock(decoding_);
    while (!HasEnough() && DecodeOne()) {
    }
}

// Returns false once decoding is finished or has failed.
bool FilmReadAhead::DecodeOne() {
    const auto end = [this](std::string failure) {
        film_.reset();
        const std::lock_guard lock(mutex_);
        state_.failure = std::move(failure);
        isOver_ = true;
        return false;
    };
    if (!film_) {
        auto opened = FilmFile::Open(file_);
        if (!opened) return end(std::move(opened.error()));
        film_.emplace(std::move(*opened));
        const std::lock_guard lock(mutex_);
        state_.length = film_->Length();
        state_.isReady = wanted_ == Wanted::Head;
    }
    if (wanted_ == Wanted::Head) return end("");

    Bitmap picture;
    {
        const std::lock_guard lock(mutex_);
        if (!spare_.empty()) {
            picture = std::move(spare_.back());
            spare_.pop_back();
        }
    }
    const double from = time_ - 1.5 * film_->PictureLength();  // because times are rounded
    const auto time = film_->Read(picture, from);
    if (!time) return end(time.error());
    if (!*time) return end("");
    if (**time < from) {
        Recycle(std::move(picture));
        return true;
    }
    const std::lock_guard lock(mutex_);
    decoded_.push_back({**time, std::move(picture)});
    state_.isReady = true;
    return true;
}

FilmReadAhead::State FilmReadAhead::GetState() const {
    const std::lock_guard lock(mutex_);
    return state_;
}

std::optional<Bitmap> FilmReadAhead::TakeLatest(double time) {
    const std::lock_guard lock(mutex_);
    std::optional<Bitmap> latest;
    for (; !decoded_.empty() && decoded_.front().time <= time; decoded_.pop_front()) {
        if (latest) spare_.push_back(std::move(*latest));
        latest = std::move(decoded_.front().picture);
    }
    return latest;
}

void FilmReadAhead::Recycle(Bitmap picture) {
    const std::lock_guard lock(mutex_);
    spare_.push_back(std::move(picture));
}
