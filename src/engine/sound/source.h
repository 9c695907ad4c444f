// Plays one clip at a time. It follows the game's clock, so that it ends in the same frame whether
// or not it can be heard. An effect that starts before the sound card is open is never heard. A
// loop that starts too early becomes audible at its next change of settings, such as the volume. So
// does a loop that is playing when the sound card is replaced.
#pragma once
#include "mixer.h"

class SoundSource {
public:
    SoundSource() = default;
    ~SoundSource() { Stop(); }
    SoundSource(const SoundSource&) = delete;

    const SoundClip* Clip() const { return clip_; }
    void SetClip(const SoundClip* clip);  // stops the current one

    void Play();  // from the start, the time that was set, or where it was paused
    void Stop();
    void Pause();
    void UnPause();
    bool IsPlaying() const;

    float Time() const { return float(TimeInClip()); }  // seconds
    void SetTime(float time);
    float Progress() const;  // from 0 to 1; 1 if it isn't playing

    const VoiceSettings& Settings() const { return settings_; }
    void SetVolume(float volume);
    void SetPitch(float pitch);  // at least 0.01
    void SetLoop(bool loop);

private:
    enum class State : unsigned char { Stopped, Playing, Paused };

    void Change(const VoiceSettings& settings);
    void StartVoice();
    bool IsAudible() const;
    double TimeInClip() const;
    double PlaybackTime() const;  // the time in the clip; may be past its end

    const SoundClip* clip_ = nullptr;
    VoiceSettings settings_;
    State state_ = State::Stopped;
    // The position in the clip, and the clock's time when it was there.
    double time_ = 0, clockTime_ = 0;
    Voice voice_ = Voice::None;
};
