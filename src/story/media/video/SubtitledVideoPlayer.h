// Plays a film on a fiber of its own, with or without subtitles.
#pragma once
#include "Subtitles.h"
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"

#include <optional>

class FilmPlayer;

class SubtitledVideoPlayer {
public:
    void Play(FilmPlayer& player);
    void PlayWithSubtitles(FilmPlayer& player, const Subtitles& subtitles,
                           ISubtitleDisplay& display);
    void Stop();
    bool IsPlaying() const { return isPlaying_; }

    // Still shows the remaining subtitles when the film is over.
    bool RequireSubTitlesToComplete = true;

private:
    void Start(FilmPlayer& player);
    Routine Playback();
    bool HasMoreToPlay() const;

    Ref<FilmPlayer> player_;
    std::optional<SubtitlePlayer> subtitles_;
    bool isPlaying_ = false;
    Fiber fiber_;
};
