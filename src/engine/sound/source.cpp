#include "source.h"

#include "clip.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
template <class... Arguments, class... Given>
void Tell(Voice voice, void (Mixer::*call)(Voice, Arguments...), Given... given) {
    if (Mixer* const mixer = Mixer::Current(); mixer && voice != Voice::None)
        (mixer->*call)(voice, given...);
}
}  // namespace

void SoundSource::SetClip(const SoundClip* clip) {
    Stop();
    clip_ = clip;
}

void SoundSource::Play() {
    if (!clip_) return;
    const float start = IsPlaying() || time_ >= clip_->Length() ? 0 : Time();
    Stop();
    state_ = State::Playing;
    time_ = start;
    since_ = frameClock.unscaledTime;
    if (Mixer* const mixer = Mixer::Current()) voice_ = mixer->Start(*clip_, start, settings_);
}

void SoundSource::Stop() {
    Tell(std::exchange(voice_, Voice::None), &Mixer::End);
    state_ = State::Stopped;
    time_ = 0;
}

void SoundSource::Pause() {
    if (!IsPlaying()) return;
    time_ = Time();
    state_ = State::Paused;
    Tell(voice_, &Mixer::Pause);
}

void SoundSource::UnPause() {
    if (state_ != State::Paused) return;
    since_ = frameClock.unscaledTime;
    state_ = State::Playing;
    Tell(voice_, &Mixer::Resume);
}

double SoundSource::Reached() const {
    if (state_ != State::Playing) return time_;
    return time_ + (frameClock.unscaledTime - since_) * double(settings_.pitch);
}

bool SoundSource::IsPlaying() const {
    return state_ == State::Playing && (settings_.loop || Reached() < double(clip_->Length()));
}

float SoundSource::Time() const {
    if (state_ != State::Playing) return float(time_);
    if (!IsPlaying()) return 0;
    return float(std::fmod(Reached(), double(clip_->Length())));
}

void SoundSource::SetTime(float time) {
    time_ = double(std::clamp(time, 0.f, clip_ ? clip_->Length() : 0.f));
    since_ = frameClock.unscaledTime;
    Tell(voice_, &Mixer::Seek, float(time_));
}

float SoundSource::Progress() const { return IsPlaying() ? Time() / clip_->Length() : 1; }

void SoundSource::SetVolume(float volume) { Change({volume, settings_.pitch, settings_.loop}); }
void SoundSource::SetPitch(float pitch) {
    Change({settings_.volume, std::max(pitch, 0.01f), settings_.loop});
}
void SoundSource::SetLoop(bool loop) { Change({settings_.volume, settings_.pitch, loop}); }

void SoundSource::Change(const VoiceSettings& settings) {
    if (IsPlaying()) {  // what was played so far had the old pitch
        time_ = double(Time());
        since_ = frameClock.unscaledTime;
    }
    settings_ = settings;
    Tell(voice_, &Mixer::Change, settings);
}
