/*
 * Plays single sounds, loops and music through the game's services. Single sounds are kept in a
 * list so that they can be stopped, while each loop has its own source and a fiber that sets its
 * volume. Pausing affects the whole mixer, so a pause has to be undone before the level is left.
 */
#include "AudioService.h"

#include "foundation/log/log.h"
#include "foundation/time/clock.h"
#include "story/media/IManagedSoundEffectPlayer.h"
#include "story/media/IMusicController.h"
#include "story/media/ISoundAssetLoader.h"
#include "story/media/ISoundLevels.h"
#include "ui/sounds/SoundEffectAsset.h"

#include <algorithm>

namespace tiles {
constexpr LogCategory tileSoundsLog{"TileMatch"};

// ---------------------------------------------------------------- sounds
void AudioService::PlaySound(const std::string& name) {
    // Players that have ended are only removed here, when the next sound starts.
    std::erase_if(played_, [](const auto& player) { return !player->IsPlaying(); });
    played_.push_back(sounds_.effects.Play(gameAssets_.GetAssetData<SoundEffectAsset>(name)));
}

void AudioService::LoopSound(const std::string& name, float volumeScale, float fadeSeconds) {
    const auto* const sound = gameAssets_.GetAssetData<SoundEffectAsset>(name);
    if (loopingSoundNameToSources_.contains(name))
        return Log::Warning(tileSoundsLog,
                            "You already played  looping - {0}!!!!, do you want to play it again?",
                            name);
    const LoadedSoundData data = sounds_.clips.LoadAudioClips(*sound);
    if (data.clips.empty() || !data.clips[0].audioClip) return;
    // The fiber keeps a pointer to the source. Entries of a std::map stay where they are when
    // others are added, so it remains valid.
    Loop& loop = loopingSoundNameToSources_[name];
    loop.source.SetClip(data.clips[0].audioClip);
    loop.source.SetLoop(true);
    // Silent until FollowVolume sets the first volume, so a fade can't begin with a loud moment.
    loop.source.SetVolume(0);
    loop.volume.Start(
        FollowVolume(&loop.source, data.clips[0].definition->volume * volumeScale, fadeSeconds));
    loop.source.Play();
}

// Fades the sound in, and mutes it while the player has sounds turned off.
Routine AudioService::FollowVolume(SoundSource* source, float volume, float fadeSeconds) const {
    // Has no end of its own, so that a change of the sound setting is noticed at any time. With
    // volume 0.8 and a fade of 2 seconds, it's at 0.2 after half a second.
    for (float time = 0;; time += frameClock.step) {
        const float risen = fadeSeconds > 0 ? std::min(time / fadeSeconds, 1.f) : 1;
        source->SetVolume(sounds_.levels.IsAllowedToPlaySoundEffects() ? volume * risen : 0);
        co_yield NextStep;
    }
}

void AudioService::StopAllSound() {
    for (const auto& player : played_) player->Stop();
    played_.clear();
    loopingSoundNameToSources_.clear();
}

const SoundSource* AudioService::FindLoop(const std::string& name) const {
    const auto found = loopingSoundNameToSources_.find(name);
    return found == loopingSoundNameToSources_.end() ? nullptr : &found->second.source;
}

// ---------------------------------------------------------------- music
void AudioService::PlayPlayList(const std::string& musicName, float fadeSeconds) {
    sounds_.music.Play(gameAssets_.GetAssetData<MusicAsset>(musicName), fadeSeconds);
    hasMusic_ = true;
}

void AudioService::StopPlayList() {
    // Stops the music only if it was started here, and only once.
    if (std::exchange(hasMusic_, false)) sounds_.music.Stop();
}

// ---------------------------------------------------------------- sounds and music
static void PauseOutput(bool paused) {
    if (Mixer* const mixer = Mixer::Current()) mixer->PauseAll(paused);
}

void AudioService::PauseEverything() {
    isPaused_ = true;
    for (auto& [name, loop] : loopingSoundNameToSources_) loop.source.Pause();
    PauseOutput(true);
}

void AudioService::ResumeEverything() {
    isPaused_ = false;
    PauseOutput(false);
    for (auto& [name, loop] : loopingSoundNameToSources_) loop.source.UnPause();
}

void AudioService::Leave() {
    // Loops go first, otherwise resuming would let them be heard again. The mixer must be resumed,
    // or whatever comes next would stay silent.
    loopingSoundNameToSources_.clear();
    if (isPaused_) ResumeEverything();
}
}  // namespace tiles
