// Changes the game's music, or lowers it for a while.
#pragma once

struct MusicAsset;

struct IMusicController {
    virtual ~IMusicController() = default;
    virtual void Play(const MusicAsset* musicAsset, float fadeDuration) = 0;
    virtual void Stop() = 0;
    // Lowers the music to this volume (0 to 1) for this many seconds. It rises again during the
    // last 0.2 seconds.
    virtual void DuckVolume(float duration, float volume) = 0;
};
