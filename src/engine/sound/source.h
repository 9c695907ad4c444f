// Plays one clip at a time. It goes by the game's clock, so that it ends in the same frame whether
// somebody can hear it or not. An effect that began before the sound card was open is never heard;
// what loops joins in with its next setting, such as that of its volume, also with a new sound
// card.
#pragma once
#include "mixer.h"

class SoundSource {
public:
    SoundSource() = default;
    ~SoundSource() { Stop(); }
    SoundSource(const SoundSource&) = delete;

    const SoundClip* Clip() const { return clip_; }
    void SetClip(const SoundClip* clip);  // ends what plays

    void Play();  // from the start, or from the time that was set
    void Stop();
    void Pause();
    void UnPause();
    bool IsPlaying() const;

    float Time() const { return float(TimeInClip()); }  // seconds
    void SetTime(float time);
    float Progress() const;  // from 0 to 1; 1 when it doesn't play

    const VoiceSettings& Settings() const { return settings_; }
    void SetVolume(float volume);
    void SetPitch(float pitch);  // no less than a hundredth
    void SetLoop(bool loop);

private:
    enum class State : unsigned char { Stopped, Playing, Paused };

    void Change(const VoiceSettings& settings);
    void JoinIn();
    bool IsHeard() const;
    double TimeInClip() const;
    double Reached() const;  // the time in the clip, also beyond its end

    const SoundClip* clip_ = nullptr;
    VoiceSettings settings_;
    State state_ = State::Stopped;
    double time_ = 0, since_ = 0;  // in the clip, and on the clock when that was so
    Voice voice_ = Voice::None;
};
