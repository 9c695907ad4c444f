/*
 * Plays looped tracks and fades between them. ManagedMusicPlayer keeps one MusicPlayer for each
 * asset, starts the wanted one and fades out the others. A MusicPlayer takes its source from the
 * pool at volume zero, and gives it up when its fade-out ends. Fades only change fadeVolume_, and
 * RefreshVolume combines it with the other factors. A second fiber refreshes the volume at each
 * step, so changed settings are heard while the track plays.
 */
#include "MusicPlayer.h"

#include "AudioPlayerFactory.h"
#include "ISoundAssetLoader.h"
#include "ISoundLevels.h"
#include "foundation/fibers/fiber_animation.h"
#include "ui/sounds/SoundEffectAsset.h"

#include <algorithm>
#include <cmath>

// ---------------------------------------------------------------- one track
bool MusicPlayer::IsPlaying() const { return source_ && source_->IsPlaying() && !isStopping_; }

void MusicPlayer::Play(float fadeDuration) {
    // Ends a fade-out that is still running. The source is kept then, so a track that had sunk to
    // 0.4 rises from there.
    fadeFiber_.Terminate();
    if (!source_) {
        fadeVolume_ = 0;
        StartNextClip();
    }
    if (!source_) return;
    FadeTo(1, fadeDuration);
    volumeFiber_.Start(FollowSettings());
}

void MusicPlayer::StartNextClip() {
    const LoadedSoundData data = services_.loader.LoadAudioClips(music_);
    if (data.clips.empty()) return;
    // Starts at -1, so three clips are taken in the order 0, 1, 2, 0. The step counts even if the
    // clip can't be loaded, so the next attempt tries another.
    sequentialStep_ = (sequentialStep_ + 1) % int(data.clips.size());
    const auto& [clip, definition] = data.clips[std::size_t(sequentialStep_)];
    const auto source = clip ? services_.pool.AcquireSoundEffectSource(music_) : nullptr;
    if (!source) return;
    source_ = source;
    clipVolume_ = definition->volume;
    source->SetClip(clip);
    source->SetLoop(true);
    RefreshVolume();
    source->Play();
}

void MusicPlayer::Stop(float fadeDuration) {
    if (!source_) return;
    if (fadeDuration > 0) return fadeFiber_.Start(FadeOut(fadeDuration));
    // A fade step needs the source, so the fade must end before the source is released.
    fadeFiber_.Terminate();
    ReleaseSource();
}

void MusicPlayer::ReleaseSource() {
    source_->Stop();
    source_ = nullptr;
}

// ---------------------------------------------------------------- volume
void MusicPlayer::RefreshVolume() {
    // With clip volume 0.8, fade 0.5 and music volume 0.4, this sets 0.16. Music that isn't
    // allowed goes on at volume 0.
    source_->SetVolume(services_.levels.IsAllowedToPlayMusic()
                           ? clipVolume_ * fadeVolume_ * services_.levels.MusicVolume()
                           : 0);
}

Routine MusicPlayer::FollowSettings() {
    for (; source_; co_yield NextStep) RefreshVolume();
}

void MusicPlayer::FadeTo(float volume, float duration) {
    if (duration > 0)
        fadeFiber_.Start(FadeVolume(duration, volume));
    else
        fadeVolume_ = volume;
}

Routine MusicPlayer::FadeVolume(float duration, float target) {
    return FiberAnimation::Animate(duration, [this, start = fadeVolume_, target](float progress) {
        fadeVolume_ = std::lerp(start, target, progress);
        RefreshVolume();
    });
}

Routine MusicPlayer::FadeOut(float duration) {
    isStopping_ = true;
    co_yield OnExit([this] { isStopping_ = false; });
    co_yield FadeVolume(duration, 0);
    ReleaseSource();
}

// ---------------------------------------------------------------- all tracks
void ManagedMusicPlayer::Play(const MusicAsset* musicAsset, float fadeDuration) {
    if (!musicAsset) return;
    IMusicPlayer& next = PlayerOf(*musicAsset);
    if (!next.IsPlaying()) {
        next.Play(fadeDuration);
        if (next.IsPlaying()) TrackStarted.Raise(*musicAsset);
    }
    // Tracks that are already fading out don't count as playing, so their fade isn't started
    // again.
    for (const Track& track : tracks_)
        if (track.player.get() != &next && track.player->IsPlaying())
            track.player->Stop(fadeDuration);
}

void ManagedMusicPlayer::Stop() {
    for (const Track& track : tracks_) track.player->Stop(0);
}

IMusicPlayer& ManagedMusicPlayer::PlayerOf(const MusicAsset& music) {
    const auto found = std::ranges::find(tracks_, &music, &Track::music);
    if (found != tracks_.end()) return *found->player;
    return *tracks_.emplace_back(&music, factory_.CreateMusicPlayer(music)).player;
}
