/*
 * Passes requests on to the music player and remembers the latest, so that the boot music doesn't
 * replace it.
 */
#include "MusicController.h"

#include "IManagedMusicPlayer.h"
#include "ISoundLevels.h"
#include "foundation/time/clock.h"

#include <algorithm>
#include <cmath>

void MusicController::Play(const MusicAsset* musicAsset, float fadeDuration) {
    if (musicAsset) requested_ = musicAsset;
    musicPlayer_.Play(musicAsset, fadeDuration);
}

void MusicController::Stop() {
    requested_ = nullptr;
    musicPlayer_.Stop();
}

void MusicController::PlayInitialMusic(const MusicAsset* bootMusic, float fadeDuration) {
    // After a Stop, requested_ holds null, so value_or gives null instead of the boot music, and
    // the player ignores it.
    Play(requested_.value_or(bootMusic), fadeDuration);
}

void MusicController::DuckVolume(float duration, float volume) {
    volumeDuckFiber_.Start(Duck(duration, volume));
}

Routine MusicController::Duck(float duration, float volume) {
    constexpr float wayBack = 0.2f;
    for (float left = duration; left > 0; co_yield NextStep) {
        left -= frameClock.step;
        // With volume 0.4 and 0.1 seconds left, this is halfway back: 0.7.
        levels_.SetMusicVolume(std::lerp(1.f, volume, std::clamp(left / wayBack, 0.f, 1.f)));
    }
    levels_.SetMusicVolume(1);
}
