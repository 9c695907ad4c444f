// Plays the music of the whole game, one track at a time.
#pragma once

struct MusicAsset;

struct IManagedMusicPlayer {
    virtual ~IManagedMusicPlayer() = default;
    // The others fade out meanwhile. A track that plays already goes on; none changes nothing.
    virtual void Play(const MusicAsset* musicAsset, float fadeDuration) = 0;
    virtual void Stop() = 0;  // at once
};
