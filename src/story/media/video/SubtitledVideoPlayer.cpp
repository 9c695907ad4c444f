#include "SubtitledVideoPlayer.h"

#include "engine/video/film_player.h"

#include <limits>

void SubtitledVideoPlayer::Play(FilmPlayer& player) {
    subtitles_.reset();
    Start(player);
}

void SubtitledVideoPlayer::PlayWithSubtitles(FilmPlayer& player, const Subtitles& subtitles,
                                             ISubtitleDisplay& display) {
    subtitles_.emplace(subtitles, &display);
    Start(player);
}

void SubtitledVideoPlayer::Start(FilmPlayer& player) {
    fiber_.Terminate();
    player_ = player;
    isPlaying_ = true;
    fiber_.Start(Playback());
}

void SubtitledVideoPlayer::Stop() {
    if (player_) player_->Stop();
    fiber_.Terminate();
    isPlaying_ = false;
}

Routine SubtitledVideoPlayer::Playback() {
    co_yield OnExit([this] { isPlaying_ = false; });
    player_->Prepare();
    while (player_ && !player_->IsPrepared() && !player_->HasFailed()) co_yield NextStep;
    if (player_) player_->Play();
    for (; HasMoreToPlay(); co_yield NextStep)
        // When the film is over, all remaining subtitles are due.
        if (subtitles_)
            subtitles_->Update(player_->IsPlaying() ? player_->Time()
                                                    : std::numeric_limits<double>::infinity());
}

bool SubtitledVideoPlayer::HasMoreToPlay() const {
    if (!player_ || player_->HasFailed()) return false;
    return player_->IsPlaying() ||
           (RequireSubTitlesToComplete && subtitles_ && !subtitles_->CompletedSubtitles());
}
