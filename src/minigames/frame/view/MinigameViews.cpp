#include "MinigameViews.h"

#include "engine/canvas/pointer.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/text/format.h"
#include "minigames/frame/IMinigame.h"
#include "minigames/frame/IMinigameAttempt.h"
#include "ui/languages/L.h"

// ---------------------------------------------------------------- during a level
void MinigameGameView::Members(MemberList& m) {
    m("title", title_);
    m("counter", counter_, "Background of the title; hidden if the level has no number");
    m("quitButton", quitButton_);
    m("taps", taps_, "Behind all buttons; receives taps on the scene");
}

void MinigameGameView::Actions(ActionList& a) {
    IMinigameGameView::Actions(a);
    a("WinClicked", [this] { attempt_->ForceResult(AttemptState::Won); });
    a("LoseClicked", [this] { attempt_->ForceResult(AttemptState::Lost); });
}

void MinigameGameView::Initialize(IMinigameAttempt& attempt, const PlayLevelData& playLevelData) {
    attempt_ = &attempt;
    if (counter_) counter_->SetActive(!playLevelData.MinigameID.empty());
    if (title_) title_->Set(Format(L::Get("Level {0}"), playLevelData.LevelIndex + 1));
    if (quitButton_) quitButton_->SetActive(playLevelData.ShowPauseButton);
    if (!taps_) return;
    auto& trigger = taps_->Add<PointerTrigger>();
    trigger.handledActions = int(PointerAction::Down);  // some players drag what they could tap
    tapped_ = trigger.Triggered.Connect(
        [this](const PointerEvent& event) { Tapped.Raise(event.position); });
}

void MinigameGameView::DisableInput() {
    IMinigameGameView::DisableInput();
    tapped_ = {};
}

// ---------------------------------------------------------------- choosing a level
void NextLevelSelectView::Members(MemberList& m) {
    m("levelLabel", levelLabel_);
    m("offer", offer_, "Shown while there is a level left");
    m("farewell", farewell_, "Shown after the last level");
}

void NextLevelSelectView::Actions(ActionList& a) {
    a("StartClicked", [this] {
        if (!isComplete_) result_->value = currentProgress_;
    });
    a("DismissClicked", [this] { result_->value = -1; });
}

void NextLevelSelectView::Initialize(const IMinigame& minigame, int progress,
                                     EnumeratorResult<std::optional<int>> result) {
    result.value = {};
    result_.emplace(result);
    currentProgress_ = progress;
    isComplete_ = progress >= minigame.NumLevels();
    levelLabel_->Set(Format(L::Get("Level {0}"), progress + 1));
    for (const Ref<Node>& part : offer_) part->SetActive(!isComplete_);
    for (const Ref<Node>& part : farewell_) part->SetActive(isComplete_);
}

// ---------------------------------------------------------------- tutorials
void MinigameTutorialOverlay::Show() {
    constexpr float seconds = 0.3f;
    Owner().SetActive(true);
    Owner().scale = {0, 0, 0};
    DoScaleShowHideAnimation({1, 1, 1}, true, seconds);
}

void MinigameTutorialOverlay::Hide() {
    constexpr float seconds = 0.1f;
    DoScaleShowHideAnimation({0, 0, 0}, false, seconds);
}

Routine MinigameTutorialOverlay::WaitForAnimation() {
    do co_yield NextStep;
    while (!scaleFiber_.IsTerminated());
}

void MinigameTutorialOverlay::DoScaleShowHideAnimation(Vector3 targetScale, bool activeAtEnd,
                                                       float duration) {
    scaleFiber_.Start(ScaleShowHideAnimation(targetScale, activeAtEnd, duration));
}

Routine MinigameTutorialOverlay::ScaleShowHideAnimation(Vector3 targetScale, bool activeAtEnd,
                                                        float duration) {
    const Vector3 start = Owner().scale;
    co_yield FiberAnimation::Animate(duration, [this, start, targetScale](float t) {
        Owner().scale = LerpNoClamp(start, targetScale, t);
    });
    Owner().SetActive(activeAtEnd);
}
