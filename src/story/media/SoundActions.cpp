/*
 * Plays the music and effects of scenes. The action logics hand the name and options from their
 * data to SoundActionUtility, which waits for the asset to load and then starts it through the
 * music controller or the effect player.
 */
#include "SoundActions.h"

#include "IManagedSoundEffectPlayer.h"
#include "IMusicController.h"
#include "ISoundAssetLoader.h"
#include "engine/sound/clip.h"

void PlaySoundEffect(const SoundEffectAsset* sound, DuckMusic duck,
                     IManagedSoundEffectPlayer& player, IMusicController& musicController) {
    constexpr float volumeMeanwhile = 0.4f;
    const auto played = player.Play(sound);
    // Null if no sound began, for instance because the asset is unknown. The music keeps its
    // volume then.
    const SoundClip* const clip = played->CurrentClip();
    // A clip of 3 seconds lowers the music for 3 seconds, the rise at its end included.
    if (duck == DuckMusic::Yes && clip) musicController.DuckVolume(clip->Length(), volumeMeanwhile);
}

Routine SoundActionUtility::PreloadSoundAsset(std::string soundAssetGuid) {
    return soundAssetLoader_.EnsureBundleReady(std::move(soundAssetGuid));
}

Routine SoundActionUtility::PlayMusic(std::string guid, float fadeDuration) {
    EnumeratorResult<const MusicAsset*> music;
    co_yield soundAssetLoader_.LoadMusicAsset(std::move(guid), music);
    // If loading failed, the value is still null and the current music goes on.
    if (music.value) musicController_.Play(music.value, fadeDuration);
}

Routine SoundActionUtility::PlaySound(std::string guid, bool duckMusicVolume) {
    EnumeratorResult<const SoundEffectAsset*> sound;
    co_yield soundAssetLoader_.LoadSoundEffectAsset(std::move(guid), sound);
    // Needs no check for null, since the player answers it with a silent result.
    PlaySoundEffect(sound.value, DuckMusic(duckMusicVolume), soundEffectPlayer_, musicController_);
}

// ---------------------------------------------------------------- in scenes
void MusicActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("id", MusicId);
    m("fd", XFadeDuration);
}

Routine MusicActionLogic::PreloadAssets(const MusicActionData& data, ActionRun&) {
    return utility_.PreloadSoundAsset(data.MusicId);
}
Routine MusicActionLogic::Run(const MusicActionData& data, ActionRun&) {
    return utility_.PlayMusic(data.MusicId, data.XFadeDuration);
}

void PlaySoundActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("id", AssetId);
    m("dk", DuckMusicVolume);
}

Routine PlaySoundActionLogic::PreloadAssets(const PlaySoundActionData& data, ActionRun&) {
    return utility_.PreloadSoundAsset(data.AssetId);
}
Routine PlaySoundActionLogic::Run(const PlaySoundActionData& data, ActionRun&) {
    return utility_.PlaySound(data.AssetId, data.DuckMusicVolume);
}
