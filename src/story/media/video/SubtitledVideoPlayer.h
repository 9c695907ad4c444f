// Plays a film on a fiber of its own, with subtitles if there are any. One for each time it's
// shown.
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

    bool RequireSubTitlesToComplete =
        true;  // when the film is over, those that are left still come

private:
    void Start(FilmPlayer& player);
    Routine Playback();
    bool HasMore() const;

    Ref<FilmPlayer> player_;
    std::optional<SubtitlePlayer> subtitles_;
    bool isPlaying_ = false;
    Fiber fiber_;
};
