// Plays the music of the whole game, and fades from one track to the next.
#pragma once

struct MusicAsset;

struct IManagedMusicPlayer {
    virtual ~IManagedMusicPlayer() = default;
    // Fades this track in and all others out. If it's already playing, it just continues. Ignores
    // null.
    virtual void Play(const MusicAsset* musicAsset, float fadeDuration) = 0;
    virtual void Stop() = 0;  // without fading
};
