#include "NightmareGameViewContent.h"

#include "VideoMatchLevelElementIds.h"
#include "foundation/fibers/fiber_helper.h"
#include "level/session/ILevelPlayStateReader.h"
#include "ui/views/canvas/ViewAnimator.h"
#include "ui/views/effects/UIFadeUtility.h"
#include "ui/views/elements/ElementIds.h"

using namespace VideoMatchLevelElementIds;

void NightmareGameViewContent::Members(MemberList& m) {
    VideoMatchLevelGameViewContent::Members(m);
    m("tapForWinActionButton", tapForWinActionButton_);
    m("skipFilm", skipFilm_, "Covers the whole film");
    m("partOfScene", partOfScene_);
    m("fadeElement", fadeElement_);
    m("fadeAmount", fadeAmount_);
    m("fadeDuration", fadeDuration_);
    m("delayAfterBoardAnimatesIn", delayAfterBoardAnimatesIn_);
    m("rescueSounds", rescueSounds_, "Start with the rescue");
}

void NightmareGameViewContent::Actions(ActionList& a) {
    a("TapForWinAction", [this] { tappedForWinAction_ = true; });
    a("SkipFilm", [this] { backgroundContent_->EndFilm(); });
}

void NightmareGameViewContent::OnUpdate() {
    if (partOfScene_ && backgroundContent_)
        partOfScene_->alpha = backgroundContent_->VisibleSceneShare();
}

// ---------------------------------------------------------------- elements
std::string_view NightmareGameViewContent::BoardElement() const {
    return GameboardElementIds::GameboardPositionFromRight;
}

Routine NightmareGameViewContent::In(std::string_view elementId) const {
    return gameView_->RunAnimateElementIn(std::string(elementId));
}

Routine NightmareGameViewContent::Out(std::string_view elementId) const {
    return gameView_->RunAnimateElementOut(std::string(elementId));
}

Routine NightmareGameViewContent::Dim(float from, float to) const {
    return UIFadeUtility::FadeAlpha(fadeElement_, from, to, fadeDuration_);
}

static Routine RunTogether(Routine first, Routine second, Routine third = {}) {
    std::vector<Routine> all;
    for (Routine* const one : {&first, &second, &third})
        if (*one) all.push_back(std::move(*one));
    return FiberHelper::RunParallel(std::move(all));
}

// Stops the routine if the level is closed.
Routine NightmareGameViewContent::RunWhileViewExists(Routine routine) const {
    return FiberHelper::RunWhile(
        std::move(routine),
        [frame = Ref(*this), background = backgroundContent_] { return frame && background; });
}

// ---------------------------------------------------------------- the beginning
Routine NightmareGameViewContent::AnimateBeginning(IViewElementsAnimator& gameViewAnimator,
                                                   IViewElementsAnimator& gameboardViewAnimator) {
    gameView_ = &gameViewAnimator;
    boardView_ = &gameboardViewAnimator;
    return RunWhileViewExists(Begin());
}

Routine NightmareGameViewContent::Begin() {
    tapForWinActionButton_->SetActive(false);
    for (const std::string_view id : {VideoMatchLevelFailedActionIn, VideoMatchLevelWinText,
                                      ElementIds::Pause, ElementIds::GoalsPanel})
        gameView_->InstantOut(id);
    boardView_->InstantOut(BoardElement());
    co_yield backgroundContent_->AnimateStartState();
    skipFilm_->SetActive(false);
    gameView_->AnimateElementIn(ElementIds::GoalsPanel);
    gameView_->AnimateElementIn(ElementIds::Pause);  // otherwise, only a key would lead out
    co_yield boardView_->RunAnimateElementIn(std::string(BoardElement()));
    co_yield FiberHelper::Wait(delayAfterBoardAnimatesIn_);
}

// ---------------------------------------------------------------- the end
Routine NightmareGameViewContent::AnimateEnd(IViewElementsAnimator&, IViewElementsAnimator&) {
    return RunWhileViewExists(End());
}

Routine NightmareGameViewContent::End() {
    gameView_->AnimateElementOut(ElementIds::Pause);
    co_yield WaitForAnimatingPieces();
    if (playStateReader_->State() == LevelState::Completed) {
        co_yield Win();
        co_yield EndScene();
    } else {
        co_yield RunTogether(backgroundContent_->AnimateEndState(), Fail());
    }
}

Routine NightmareGameViewContent::Win() {
    co_yield RunTogether(In(VideoMatchLevelWinActionIn), Dim(0, fadeAmount_));
    gameView_->AnimateElementIn(VideoMatchLevelWinText);
    gameView_->AnimateElementOut(ElementIds::GoalsPanel);
    boardView_->AnimateElementOut(BoardElement());
    co_yield In(VideoMatchLevelWinAnimation);
    co_yield PrepareRescue();
    co_yield WaitForTap();
    backgroundContent_->OnRescue();
    if (auto* const animator = Owner().Find<EventTriggerAnimator>())
        for (const auto& sound : rescueSounds_) animator->StartAnimation(sound);
    co_yield RunTogether(PlayRescue(), Out(VideoMatchLevelWinText));
    co_yield EndRescue();
}

// Waits as long as it takes.
Routine NightmareGameViewContent::WaitForTap() {
    tappedForWinAction_ = false;
    tapForWinActionButton_->SetActive(true);
    while (!tappedForWinAction_) co_yield NextStep;
    tapForWinActionButton_->SetActive(false);
}

Routine NightmareGameViewContent::Fail() {
    constexpr float secondsToLookAtIt = 2;
    Owner().Call("Play");  // plays the sound for a lost dream
    co_yield RunTogether(ShowFailure(), Out(ElementIds::GoalsPanel),
                         boardView_->RunAnimateElementOut(std::string(BoardElement())));
    co_yield FiberHelper::Wait(secondsToLookAtIt);
}

// ---------------------------------------------------------------- what each dream can change
Routine NightmareGameViewContent::PrepareRescue() { co_return; }
Routine NightmareGameViewContent::PlayRescue() {
    return RunTogether(In(VideoMatchLevelWinAction), Dim(fadeAmount_, 0));
}
Routine NightmareGameViewContent::EndRescue() { return Out(VideoMatchLevelWinActionOut); }
Routine NightmareGameViewContent::EndScene() { return backgroundContent_->AnimateEndState(); }
Routine NightmareGameViewContent::ShowFailure() { return In(VideoMatchLevelFailedActionIn); }
