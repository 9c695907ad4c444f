#include "NightmareBackgroundContent.h"

#include "engine/canvas/image.h"
#include "engine/video/film_player.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/scenes/ILevelCutscenesController.h"
#include "story/media/SoundEffectTrigger.h"
#include "story/widgets/CutsceneWidget.h"

static constexpr float secondsOfFade = 0.275f;

void NightmareBackgroundContent::Members(MemberList& m) {
    VideoMatchLevelBackgroundContent::Members(m);
    m("danger", danger_, "Sound for when the danger comes nearer");
}

// Silent if nobody is visible who could be in danger.
void NightmareBackgroundContent::PlayDangerSound() const {
    const bool isSomebodySeen = widget_->Owner().ActiveSelf() && WidgetCanvas()->colour.a > 0;
    if (danger_ && isSomebodySeen) danger_->Play();
}

// ---------------------------------------------------------------- the beginning
Routine NightmareBackgroundContent::Begin() {
    constexpr float secondsUntilSceneStands = 0.25f;
    Prepare(*PlayState());
    HideScene();
    const bool hasFilm = HasFilm();
    SetBackgroundImageState(!hasFilm);
    if (hasFilm) co_yield PlayFilm();
    if (PlayState()) OnFilmEnds(*PlayState());
    ShowScene();
    co_yield FiberHelper::Wait(secondsUntilSceneStands);
    OnSceneVisible();
    if (hasFilm) co_yield SimpleLinearFadeOut(secondsOfFade);
}

Routine NightmareBackgroundContent::PlayFilm() {
    std::vector<Routine> both;
    both.push_back(viewVideoPlayer_->PlayVideo());
    both.push_back(CoverBeforeFilmEnds());
    return FiberHelper::RunParallel(std::move(both));
}

// Covers the film shortly before its end, or after a tap has ended it. The last picture stays until
// then.
Routine NightmareBackgroundContent::CoverBeforeFilmEnds() {
    constexpr float nearlyOver = 0.95f;
    while (IsFilmPlaying() && viewVideoPlayer_->VideoProgress() < nearlyOver) co_yield NextStep;
    co_yield SimpleLinearFadeIn(secondsOfFade);
    EndFilm();
}

void NightmareBackgroundContent::ShowScene() {
    SetBackgroundImageState(true);
    videoPlayer_->Owner().SetActive(false);  // also hides the canvas below it
    OnSceneBegins();
    widget_->Owner().SetActive(true);
    widget_->ReadyToPlay = true;
}

// ---------------------------------------------------------------- the end
Routine NightmareBackgroundContent::FinishScene() {
    constexpr float secondsOfItsEnd = 0.75f;
    services_->levelCutscenesController.TriggerContinueCutscene();
    co_yield FiberHelper::Wait(secondsOfItsEnd);
    HideScene();
}

void NightmareBackgroundContent::HideScene() const { widget_->Owner().SetActive(false); }
