/*
 * Keeps the two sound switches in memory, writes them to the preferences and announces changes.
 * Load has to run at the start, because both switches are off until then. A setter that changes
 * something saves first and then raises the event.
 */
#include "AudioSettings.h"

#include "persistence/store/KorvanePlayerPrefs.h"

namespace {
// Renaming a key would lose the player's choice, and the setting would fall back to on.
constexpr const char* musicKey = "AudioManager_music";
constexpr const char* soundEffectsKey = "AudioManager_sfx";

// Saves at the end of this frame, because a player who has just turned off the sound may quit the
// game next.
void SaveNow(const char* key, bool isOn) {
    KorvanePlayerPrefs::SetBool(key, isOn);
    KorvanePlayerPrefs::WriteAtFrameEnd();
}
}  // namespace

void PersistedAudioSettings::SaveMusicState(bool isMusicOn) { SaveNow(musicKey, isMusicOn); }
void PersistedAudioSettings::SaveSoundEffectsState(bool isSoundEffectsOn) {
    SaveNow(soundEffectsKey, isSoundEffectsOn);
}
bool PersistedAudioSettings::LoadMusicState() const {
    return KorvanePlayerPrefs::GetBool(musicKey, true);
}
bool PersistedAudioSettings::LoadSoundEffectsState() const {
    return KorvanePlayerPrefs::GetBool(soundEffectsKey, true);
}

void AudioSettings::SetAllowedToPlaySoundEffects(bool allowed) {
    // Setting the same value again neither saves nor raises an event.
    if (allowedToPlaySoundEffects_ == allowed) return;
    allowedToPlaySoundEffects_ = allowed;
    Save();
    RaiseSoundEffectsEvent();
}

void AudioSettings::SetAllowedToPlayMusic(bool allowed) {
    if (allowedToPlayMusic_ == allowed) return;
    allowedToPlayMusic_ = allowed;
    Save();
    RaiseMusicEvent();
}

void AudioSettings::Load() {
    // Both values are read before either event is raised, so a listener never sees one new and one
    // old. The events are raised even if nothing changed, which tells listeners the initial state.
    allowedToPlayMusic_ = persisted_.LoadMusicState();
    allowedToPlaySoundEffects_ = persisted_.LoadSoundEffectsState();
    RaiseMusicEvent();
    RaiseSoundEffectsEvent();
}

void AudioSettings::Save() {
    persisted_.SaveMusicState(allowedToPlayMusic_);
    persisted_.SaveSoundEffectsState(allowedToPlaySoundEffects_);
}

// Passes on the music events only; whether effects are allowed is asked anew each time.
LumoraAudioAudioSettings::LumoraAudioAudioSettings(IAudioSettings& settings)
    : settings_(settings),
      musicOn_(settings.MusicOn.Connect([this] { MusicOn.Raise(); })),
      musicOff_(settings.MusicOff.Connect([this] { MusicOff.Raise(); })) {}
