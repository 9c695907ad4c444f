#include "SnofflesSkydiveNightmare.h"

#include "VideoMatchLevelElementIds.h"
#include "board/goals/LevelAttemptData.h"
#include "engine/canvas/image.h"
#include "engine/motion/skelda_extensions.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/scenes/ILevelCutscenesController.h"
#include "level/session/ILevelPlayStateReader.h"
#include "story/widgets/CutsceneWidget.h"

// ---------------------------------------------------------------- the fall
void SnofflesSkydiveNightmareBackgroundContent::Members(MemberList& m) {
    NightmareBackgroundContent::Members(m);
    m("background", background_);
    m("cloudAnimation", cloudAnimation_);
}

// This film is played to its end. Only then does the base class cover it. Its own PlayVideo() ends
// immediately, because the film has been stopped and would have to be prepared again.
Routine SnofflesSkydiveNightmareBackgroundContent::PlayFilm() {
    co_yield viewVideoPlayer_->PlayVideo();
    co_yield NightmareBackgroundContent::PlayFilm();
}

// The ground arrives when the level's time is up.
void SnofflesSkydiveNightmareBackgroundContent::OnFilmEnds(
    const ILevelPlayStateReader& playStateReader) {
    const auto* const timer = playStateReader.Attempt().Get<LevelAttemptTimer>();
    background_->StartMoving(timer ? timer->TimeLeft() : 0);
}

// The ground waits while the level's clock is stopped, for example while the player is asked
// something.
void SnofflesSkydiveNightmareBackgroundContent::OnUpdate() {
    const ILevelPlayStateReader* const level = PlayState();
    const bool isPlayed = level && level->State() == LevelState::Failed;
    const auto* const timer = isPlayed ? level->Attempt().Get<LevelAttemptTimer>() : nullptr;
    background_->isPaused =
        timer && std::exchange(timeLeft_, timer->TimeLeft()) == timer->TimeLeft();
}

void SnofflesSkydiveNightmareBackgroundContent::OnSceneVisible() {
    cloudPassed_ = cloudAnimation_->CloudPassed.Connect([this] { PlayDangerSound(); });
}

// After a loss, Snoffle goes on falling until ShowFailure() fades her out.
Routine SnofflesSkydiveNightmareBackgroundContent::AnimateEndState() {
    const bool isWon = PlayState() && PlayState()->State() == LevelState::Completed;
    return isWon ? PlayEndSequence() : AnimateOut();
}

// The scene, Shared/dream-fall.json, has to stop at each point, otherwise this waits forever.
// Doesn't wait if the scene is over, or has never begun.
Routine SnofflesSkydiveNightmareBackgroundContent::WaitForPoint(std::string_view point) const {
    const ILevelCutscenesController& scene = services_->levelCutscenesController;
    while (widget_->Image().Enabled() && scene.CutscenePausedAt() != point) co_yield NextStep;
}

Routine SnofflesSkydiveNightmareBackgroundContent::PlayEndSequence() {
    ILevelCutscenesController& scene = services_->levelCutscenesController;
    co_yield WaitForPoint("WaitForEndResult");
    scene.TriggerContinueCutscene();
    co_yield WaitForPoint("OutOfScreenTop");
    cloudAnimation_->SlowDown();
    cloudPassed_ = {};  // no more sounds of danger
    scene.TriggerContinueCutscene();
    co_yield WaitForPoint("OutOfScreenBottom");
    scene.TriggerContinueCutscene();
    HideScene();
}

// ---------------------------------------------------------------- around the board
void SnofflesSkydivingNightmareGameViewContent::Members(MemberList& m) {
    NightmareGameViewContent::Members(m);
    m("parachute", parachute_);
}

Routine SnofflesSkydivingNightmareGameViewContent::PrepareRescue() {
    SkeldaExtensions::PlayAnimation(*parachute_, 0, "2_Ready", Loop::Yes, ForceUpdate::No);
    co_return;
}

Routine SnofflesSkydivingNightmareGameViewContent::PlayRescue() {
    return ParachuteActionIntoIdleLoop();
}

Routine SnofflesSkydivingNightmareGameViewContent::ParachuteActionIntoIdleLoop() const {
    co_yield SkeldaExtensions::PlayUntilEnd(parachute_, "3_Action");
    SkeldaExtensions::PlayAnimation(*parachute_, 0, "4_ActionIdle", Loop::No, ForceUpdate::No);
}

Routine SnofflesSkydivingNightmareGameViewContent::EndRescue() {
    std::vector<Routine> both;
    both.push_back(NightmareGameViewContent::EndRescue());
    both.push_back(Dim(fadeAmount_, 0));
    return FiberHelper::RunParallel(std::move(both));
}

Routine SnofflesSkydivingNightmareGameViewContent::EndScene() {
    co_yield NightmareGameViewContent::EndScene();
    co_yield Dim(0, fadeAmount_);
}

Routine SnofflesSkydivingNightmareGameViewContent::ShowFailure() {
    constexpr float secondsOfFade = 0.4f;
    std::vector<Routine> all;
    all.push_back(NightmareGameViewContent::ShowFailure());
    all.push_back(backgroundContent_->FadeOutCharacter(0, secondsOfFade));
    return FiberHelper::RunSerial(std::move(all));
}
