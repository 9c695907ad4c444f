#include "source.h"

#include "clip.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {
template <class... Arguments, class... Given>
void CallMixer(Voice voice, void (Mixer::*call)(Voice, Arguments...), Given... given) {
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
    clockTime_ = frameClock.unscaledTime;
    StartVoice();
}

// Starts where the clip is by now, because the sound card may open later than the first track
// begins.
void SoundSource::StartVoice() {
    if (Mixer* const mixer = Mixer::Current()) voice_ = mixer->Start(*clip_, Time(), settings_);
}

bool SoundSource::IsAudible() const {
    const Mixer* const mixer = Mixer::Current();
    return mixer && mixer->IsAudible(voice_);
}

void SoundSource::Stop() {
    CallMixer(std::exchange(voice_, Voice::None), &Mixer::End);
    state_ = State::Stopped;
    time_ = 0;
}

void SoundSource::Pause() {
    if (!IsPlaying()) return;
    time_ = TimeInClip();
    state_ = State::Paused;
    CallMixer(voice_, &Mixer::Pause, true);
}

void SoundSource::UnPause() {
    if (state_ != State::Paused) return;
    clockTime_ = frameClock.unscaledTime;
    state_ = State::Playing;
    CallMixer(voice_, &Mixer::Pause, false);
}

double SoundSource::PlaybackTime() const {
    if (state_ != State::Playing) return time_;
    return time_ + (frameClock.unscaledTime - clockTime_) * double(settings_.pitch);
}

bool SoundSource::IsPlaying() const {
    return state_ == State::Playing && (settings_.loop || PlaybackTime() < double(clip_->Length()));
}

double SoundSource::TimeInClip() const {
    if (state_ != State::Playing) return time_;
    return IsPlaying() ? std::fmod(PlaybackTime(), double(clip_->Length())) : 0;
}

void SoundSource::SetTime(float time) {
    time_ = double(std::clamp(time, 0.f, clip_ ? clip_->Length() : 0.f));
    clockTime_ = frameClock.unscaledTime;
    if (state_ != State::Playing) return;
    CallMixer(std::exchange(voice_, Voice::None), &Mixer::End);
    StartVoice();
}

float SoundSource::Progress() const { return IsPlaying() ? Time() / clip_->Length() : 1; }

void SoundSource::SetVolume(float volume) { Change({volume, settings_.pitch, settings_.loop}); }
void SoundSource::SetPitch(float pitch) {
    Change({settings_.volume, std::max(pitch, 0.01f), settings_.loop});
}
void SoundSource::SetLoop(bool loop) { Change({settings_.volume, settings_.pitch, loop}); }

void SoundSource::Change(const VoiceSettings& settings) {
    if (settings.pitch != settings_.pitch || settings.loop != settings_.loop) {
        time_ = TimeInClip();  // what was played so far had the old settings
        clockTime_ = frameClock.unscaledTime;
    }
    const bool isNew = settings != std::exchange(settings_, settings);
    if (settings.loop && IsPlaying() && !IsAudible())
        StartVoice();
    else if (isNew)
        CallMixer(voice_, &Mixer::Change, settings);
}
