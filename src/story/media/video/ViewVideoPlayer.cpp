#include "ViewVideoPlayer.h"

#include "ScreenTarget.h"
#include "engine/video/film_player.h"
#include "story/media/ISoundLevels.h"

#include <algorithm>

void ViewVideoPlayer::Initialize(const std::string& videoUrl, TierType tier) {
    constexpr float volume = 0.55f;
    scale_ = tier == TierType::High ? 1 : 0.5f;
    FilmPlayer& player = view_.VideoPlayer();
    player.SetFile(videoUrl);
    FitToScreen(player, view_.VideoCanvas(), scale_);
    player.SetVolume(AreFilmsAudible(soundLevels_) ? volume : 0);
}

void ViewVideoPlayer::Clear() { ReleaseTarget(view_.VideoPlayer(), view_.VideoCanvas()); }
void ViewVideoPlayer::ForceStop() { view_.VideoPlayer().Stop(); }

Routine ViewVideoPlayer::PrepareVideo() {
    FilmPlayer& player = view_.VideoPlayer();
    player.Prepare();
    while (!player.IsPrepared() && !player.HasFailed()) co_yield NextStep;
}

Routine ViewVideoPlayer::PlayVideo() {
    FilmPlayer& player = view_.VideoPlayer();
    player.Play();
    for (; player.IsPlaying(); co_yield NextStep) {
        videoProgress_ = std::clamp(float(player.Time() / player.Length()), 0.f, 1.f);
        FitToScreen(player, view_.VideoCanvas(), scale_);
    }
    player.Stop();
}
