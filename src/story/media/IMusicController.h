// The game's way to its music: which track, and when it steps back.
#pragma once

struct MusicAsset;

struct IMusicController {
    virtual ~IMusicController() = default;
    virtual void Play(const MusicAsset* musicAsset, float fadeDuration) = 0;
    virtual void Stop() = 0;
    // So loud for so many seconds, the last fifth of one being the way back to full.
    virtual void DuckVolume(float duration, float volume) = 0;
};
