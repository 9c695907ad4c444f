#include "film_player.h"

#include "engine/draw/draw_list.h"
#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/node/component_classes.h"
#include "film_read_ahead.h"
#include "foundation/log/log.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <utility>

namespace {
constexpr LogCategory filmLog{"Films"};
constexpr float secondsToPrepare = 5;
}  // namespace

FilmPlayer::FilmPlayer() = default;
FilmPlayer::~FilmPlayer() = default;
void FilmPlayer::Members(MemberList& m) { m("covers", covers); }

void FilmPlayer::SetFile(std::string file) {
    Stop();
    file_ = std::move(file);
}

void FilmPlayer::SetTarget(std::shared_ptr<const Target> target) {
    target_ = std::move(target);
    Draw();
}

// ---------------------------------------------------------------- getting ready
void FilmPlayer::Prepare() {
    Stop();
    pictures_ = std::make_shared<FilmReadAhead>(
        file_, Renderer::Current() ? FilmReadAhead::Wanted::Pictures : FilmReadAhead::Wanted::Head);
    waited_ = 0;
    CheckPrepared();
}

void FilmPlayer::CheckPrepared() {
    filmClock.waitsForPictures ? pictures_->DecodeNow(0) : pictures_->Request(0);
    const FilmReadAhead::State state = pictures_->GetState();
    if (!state.failure.empty()) return Fail(state.failure);
    if (!state.isReady) {
        waited_ += std::min(frameClock.unscaledStep, 0.1f);  // in case the whole machine stalls
        if (waited_ > secondsToPrepare)
            Fail(Format("its first picture wasn't ready after {0} seconds", secondsToPrepare));
        return;
    }
    isPrepared_ = true;
    clip_ = {.name = file_,
             .channels = 2,
             .rate = filmSoundRate,
             .samples = {},
             .file = file_,
             .framesInFile = std::int64_t(state.length * filmSoundRate),
             .open = OpenSoundOfFilm};
    sound_.SetClip(&clip_);
}

void FilmPlayer::Fail(const std::string& why) {
    Log::Warning(filmLog, "The film {0} can't be played: {1}", file_, why);
    Stop();
    hasFailed_ = true;
}

// ---------------------------------------------------------------- playing
void FilmPlayer::Play() {
    if (!isPrepared_) return;
    sound_.Play();
    isPlaying_ = true;
    isPaused_ = false;
}

void FilmPlayer::Stop() {
    sound_.SetClip(nullptr);
    pictures_ = nullptr;
    isPrepared_ = hasFailed_ = isPlaying_ = isPaused_ = false;
}

bool FilmPlayer::IsPlaying() const { return isPlaying_ && (isPaused_ || sound_.IsPlaying()); }

double FilmPlayer::Time() const {
    if (!isPlaying_) return 0;
    return IsPlaying() ? double(sound_.Time()) : Length();
}

void FilmPlayer::OnUpdate() {
    if (!pictures_) return;
    if (!isPrepared_) return CheckPrepared();
    if (!IsPlaying()) return;
    if (isPaused_ != filmClock.isPaused) {
        isPaused_ = filmClock.isPaused;
        isPaused_ ? sound_.Pause() : sound_.UnPause();
    }
    ShowPicture();
}

void FilmPlayer::ShowPicture() {
    if (!Renderer::Current()) return;
    const double time = Time();
    if (filmClock.waitsForPictures) pictures_->DecodeNow(time);
    std::optional<Bitmap> picture = pictures_->TakeLatest(time);
    pictures_->Request(time);
    if (const std::string failure = pictures_->GetState().failure; !failure.empty())
        return Fail(failure);
    if (!picture) return;
    if (!picture_ || picture_->Width() != picture->width || picture_->Height() != picture->height)
        picture_ = std::make_unique<Texture>(*picture);
    else
        picture_->Write(*picture);
    pictures_->Recycle(std::move(*picture));
    Draw();
}

void FilmPlayer::Draw() {
    Renderer* const renderer = Renderer::Current();
    if (!renderer || !target_) return;
    const Vector2 whole{float(target_->Width()), float(target_->Height())};
    DrawList list;
    list.Start({{}, Projection::Orthographic(whole.x, whole.y, -1, 1), {0, 0, whole.x, whole.y}});
    if (picture_) {
        const Vector2 film{float(picture_->Width()), float(picture_->Height())};
        const float across = whole.x / film.x, up = whole.y / film.y;
        const Vector2 size = film * (covers ? std::max(across, up) : std::min(across, up));
        list.Quad({-size.x / 2, -size.y / 2, size.x, size.y}, *picture_);
    }
    renderer->Draw(list, target_.get());
}

void RegisterVideo() { RegisterComponent<FilmPlayer>("FilmPlayer"); }
