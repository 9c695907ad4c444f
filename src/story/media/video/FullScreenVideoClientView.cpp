#include "FullScreenVideoClientView.h"

#include "ScreenTarget.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/video/film_player.h"

void FullScreenVideoClientView::Members(MemberList& m) {
    m("player", player_);
    m("videoCanvas", videoCanvas_);
    m("subtitlesText", subtitlesText_);
}

bool FullScreenVideoClientView::AwaitsAnswer() const { return player_->IsPlaying(); }
void FullScreenVideoClientView::SetVolume(float volume) { player_->SetVolume(volume); }
void FullScreenVideoClientView::Stop() { playback_.Stop(); }
const std::string& FullScreenVideoClientView::Text() const { return subtitlesText_->Get(); }
void FullScreenVideoClientView::SetText(std::string text) { subtitlesText_->Set(std::move(text)); }

Routine FullScreenVideoClientView::PlayVideo(std::string film, const Subtitles* subtitles) {
    SetText("");
    player_->SetFile(std::move(film));
    videoCanvas_->colour = {};
    if (subtitles)
        playback_.PlayWithSubtitles(*player_, *subtitles, *this);
    else
        playback_.Play(*player_);
    playback_.RequireSubTitlesToComplete = false;
    return Play(*this);
}

Routine FullScreenVideoClientView::Play(Ref<FullScreenVideoClientView> view) {
    for (; view && view->playback_.IsPlaying(); co_yield NextStep)
        FitToScreen(*view->player_, *view->videoCanvas_, 1);
    if (view) ReleaseTarget(*view->player_, *view->videoCanvas_);
}
