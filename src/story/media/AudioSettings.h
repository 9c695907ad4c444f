// Stores the player's sound settings on this device, and works out what may be played.
#pragma once
#include "IAudioSettings.h"
#include "ISoundLevels.h"

// Separates the storage from the rules, so AudioSettings can work with another store.
struct IPersistedAudioSettings {
    virtual ~IPersistedAudioSettings() = default;
    virtual void SaveMusicState(bool isMusicOn) = 0;
    virtual void SaveSoundEffectsState(bool isSoundEffectsOn) = 0;
    virtual bool LoadMusicState() const = 0;  // defaults to true
    virtual bool LoadSoundEffectsState() const = 0;
};

struct PersistedAudioSettings final : IPersistedAudioSettings {
    void SaveMusicState(bool isMusicOn) override;
    void SaveSoundEffectsState(bool isSoundEffectsOn) override;
    bool LoadMusicState() const override;
    bool LoadSoundEffectsState() const override;
};

class AudioSettings final : public IAudioSettings {
public:
    explicit AudioSettings(IPersistedAudioSettings& persisted) : persisted_(persisted) {}

    bool IsAllowedToPlaySoundEffects() const override { return allowedToPlaySoundEffects_; }
    void SetAllowedToPlaySoundEffects(bool allowed) override;
    bool IsAllowedToPlayMusic() const override { return allowedToPlayMusic_; }
    void SetAllowedToPlayMusic(bool allowed) override;
    void Load() override;
    void Save() override;

private:
    // Picks the event by the current value, so the field must be set before this is called.
    void RaiseMusicEvent() const { (allowedToPlayMusic_ ? MusicOn : MusicOff).Raise(); }
    void RaiseSoundEffectsEvent() const {
        (allowedToPlaySoundEffects_ ? SoundEffectsOn : SoundEffectsOff).Raise();
    }

    IPersistedAudioSettings& persisted_;
    // False until Load is called.
    bool allowedToPlaySoundEffects_ = false, allowedToPlayMusic_ = false;
};

// Combines the player's choice with a temporary silence and a volume, neither of which is saved.
// If music is on and gets silenced, IsAllowedToPlayMusic is false; once the silence is lifted it's
// true again, without any change to the player's setting.
class LumoraAudioAudioSettings final : public ISoundLevels {
public:
    explicit LumoraAudioAudioSettings(IAudioSettings& settings);

    bool IsAllowedToPlaySoundEffects() const override {
        return settings_.IsAllowedToPlaySoundEffects();
    }
    bool IsAllowedToPlayMusic() const override {
        return settings_.IsAllowedToPlayMusic() && !musicSilenced_;
    }
    float MusicVolume() const override { return musicVolume_; }
    void SetMusicVolume(float volume) override { musicVolume_ = volume; }
    void SetMusicSilenced(bool silenced) override { musicSilenced_ = silenced; }

private:
    // Not owned, and read on each query, so it must outlive this object.
    IAudioSettings& settings_;
    // Full volume until SetMusicVolume is called.
    float musicVolume_ = 1;
    bool musicSilenced_ = false;
    // The handlers capture this, so the connections are held here and end with the object. As
    // members they are destroyed before the inherited events that they raise.
    Connection musicOn_, musicOff_;
};
