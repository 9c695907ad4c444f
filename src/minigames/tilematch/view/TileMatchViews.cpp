/*
 * The canvas side of the minigame: what players see and press around the table, and the choice of
 * a level before it. During a level, touches go from the game view to the rules as signals, while
 * booster buttons call the view, which asks the rules and reports whether a use was spent. Errors
 * come back as a signal and become toasts. The level selection writes its answer into a result
 * that the caller holds. Two small components fade and turn nodes by themselves.
 */
#include "TileMatchViews.h"

#include "engine/canvas/button.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/image.h"
#include "engine/canvas/pointer.h"
#include "engine/canvas/text.h"
#include "engine/input/input.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"
#include "minigames/frame/view/MinigameSelectView.h"
#include "minigames/tilematch/TileMatchAnimationCurve.h"
#include "ui/languages/L.h"

#include <algorithm>

namespace tiles {
// ---------------------------------------------------------------- during a level
void ToastUIView::Members(MemberList& m) { m("txtMessage", txtMessage_); }

void ToastUIView::OnShow(const std::string& message) {
    // The message is a key for the language texts, not the text itself.
    txtMessage_->Set(L::Get(message));
    fiber_.Start(Rise());
}

Routine ToastUIView::Rise() {
    constexpr float seconds = 1.5f, height = 200;
    const auto curve = TileMatchAnimationCurve::GetAnimationWithName("");
    for (float time = 0; time < seconds; time += frameClock.step) {
        Owner().position.y = height * curve(time);
        co_yield NextStep;
    }
    // The toast removes itself, so whoever made the copy doesn't have to keep track of it.
    Owner().Destroy();
}

void HelperButton::Members(MemberList& m) {
    m("helper", helper_);
    m("uses", uses_, AtLeast(1));
    m("number", number_);
}

void HelperButton::Actions(ActionList& a) {
    a("Press", [this] { Press(); });
}

void HelperButton::Press() {
    // A use is only taken if the booster really started. The button has to be somewhere below the
    // game view, because that's where it looks for it.
    if (!Owner().FindAbove<TileMatchGameView>()->UseBooster(helper_)) return;
    --uses_;
    ShowUses();
}

void HelperButton::ShowUses() {
    number_->Set(std::to_string(uses_));
    // At zero the button is disabled as well as dimmed, so Press() can't take the number below
    // zero.
    if (uses_ > 0) return;
    Owner().Find<Button>()->SetUsable(false);
    Owner().Find<CanvasGroup>()->alpha = 0.5f;
}

void TileMatchGameView::Members(MemberList& m) {
    MinigameGameView::Members(m);
    m("touches", touches_, "Behind all buttons; receives the other touches");
    m("boostersContainer", boostersContainer_);
    m("toastUIView", toastUIView_);
    m("toastPos", toastPos_);
}

// Returns whether the booster took effect, which decides if the button loses a use.
bool TileMatchGameView::UseBooster(BoosterButton helper) {
    // The helper's value is the index into this table, so the order has to be that of
    // BoosterButton.
    static constexpr void (GameController::* deeds[])() = {
        &GameController::Undo, &GameController::Shuffle, &GameController::ReturnTile,
        &GameController::Magic, &GameController::ActiveAdditionalSlot};
    GameplayContext& game = attempt_->Played().context;
    // Remembered because the additional slot is recognised by its result: with 7 places before and
    // 8 after, it has worked. The other boosters are recognised by the rules being busy with one
    // afterwards.
    const int places = game.tileCollector.TotalSlots;
    // One booster at a time. Pressing another one meanwhile costs nothing, as false keeps the use.
    if (game.gameManager.IsUsingBooster()) return false;
    (game.gameController.*deeds[std::size_t(helper)])();
    return game.gameManager.IsUsingBooster() || game.tileCollector.TotalSlots > places;
}

void TileMatchGameView::Initialize(IMinigameAttempt& attempt, const PlayLevelData& playLevelData) {
    PlayLevelData data = playLevelData;
    data.ShowPauseButton = true;  // players can always leave
    MinigameGameView::Initialize(attempt, data);
    // Set before the signals are connected, since their handlers use it. An attempt of another
    // minigame would make the cast throw.
    attempt_ = &dynamic_cast<TileMatchAttempt&>(attempt);
    const GameplayContext& context = attempt_->Played().context;
    boostersContainer_->SetActive(context.config.EnableBoosters);
    auto& trigger = touches_->Add<PointerTrigger>();
    // Only these two arrive, so OnTouch() can treat whatever isn't Down as a release.
    trigger.handledActions = PointerAction::Down | PointerAction::Up;
    touched_ = trigger.Triggered.Connect([this](const PointerEvent& event) { OnTouch(event); });
    errorBooster_ = attempt_->Played().context.signalContainer.ErrorBoosterSignal.Connect(
        [this](const std::string& message) { OnErrorBooster(message); });
}

void TileMatchGameView::DisableInput() {
    MinigameGameView::DisableInput();
    // Dropping the connection stops presses and releases alike. Error messages have their own
    // connection and still appear.
    touched_ = {};
}

void TileMatchGameView::OnTouch(const PointerEvent& event) const {
    const SignalContainer& signals = attempt_->Played().context.signalContainer;
    // The rules know nothing of pixels, so the place is converted to table units first.
    const TouchInfo touch{0, attempt_->ToTable(event.position), input[PointerButton::Left].lost};
    if (event.action == PointerAction::Down)
        signals.TouchScreenSignal.Raise(touch);
    else
        signals.TouchReleaseSignal.Raise(touch);
}

void TileMatchGameView::OnErrorBooster(const std::string& message) const {
    // Each message gets its own copy, so a new toast doesn't cut off one that is still rising.
    toastUIView_.Copy(*toastPos_)->Find<ToastUIView>()->OnShow(message);
}

// Shows the lesson until the first cloth is taken. The cloths are checked once per frame instead
// of waiting for a signal, so one that was taken during the opening animation counts too.
Routine TileMatchLesson::RunFlow(IMinigameAttempt& attempt, IMinigameGameView&) {
    const auto& cloths = dynamic_cast<TileMatchAttempt&>(attempt)
                             .Played()
                             .context.gameManager.TotalTileControllerOnMap;
    Show();
    co_yield WaitForAnimation();
    while (std::ranges::none_of(cloths, &TileController::IsTaken)) co_yield NextStep;
    Hide();
    co_yield WaitForAnimation();
}

// ---------------------------------------------------------------- choosing a level
void TileMatchSelectLevelGameView::Members(MemberList& m) {
    m("levelButton", levelButton_);
    m("contentParent", contentParent_);
    m("startButton", startButton_);
    m("allLevelsCompleteText", allLevelsCompleteText_);
    m("message", message_);
    m("outLayOutLevels", unfinishedLevels_);
}

void TileMatchSelectLevelGameView::Actions(ActionList& a) {
    a("StartClicked", [this] { result_->value = currentProgress_; });
    // Levels count from 0, so -1 can't be mistaken for one. An empty result means that nothing has
    // been chosen yet.
    a("DismissClicked", [this] { result_->value = -1; });
}

void TileMatchSelectLevelGameView::Initialize(const IMinigame& minigame, int progress,
                                              EnumeratorResult<std::optional<int>> result) {
    constexpr Colour red{1, 0, 0};
    // Cleared first, so that an old answer isn't taken for a new choice.
    result.value = {};
    result_.emplace(result);
    currentProgress_ = progress;
    // Progress is the index of the next level: with 20 levels, 19 still offers the last one, and
    // 20 means that all are done. The start button is hidden then, because it would return a level
    // that doesn't exist.
    const bool isComplete = progress >= minigame.NumLevels();
    startButton_->SetActive(!isComplete);
    message_->SetActive(!isComplete);
    allLevelsCompleteText_->SetActive(isComplete);
    for (int level = 0; level < minigame.NumLevels(); ++level) {
        Node& node = *levelButton_.Copy(*contentParent_);
        node.name = "Level" + std::to_string(level + 1);
        auto& button = TypeQuery::FindImplementationOfTypeOnPrefab<LevelSelectButton>(node);
        button.Initialize(level, true);
        pressed_.push_back(
            button.OnPress.Connect([this](int pressed) { result_->value = pressed; }));
        // The list counts from 1 like the names of the nodes, so level 0 is looked up as 1.
        if (Contains(unfinishedLevels_, level + 1))
            for (Image* const image : node.FindAllBelow<Image>()) image->colour = red;
    }
}

// ---------------------------------------------------------------- small movements
void AutoFading::Members(MemberList& m) {
    m("isFadedToZero", isFadedToZero_);
    m("easing", easing_);
    // The minimum matters: with a duration of 0, Fade() would loop forever without reaching its
    // co_yield, and the program would hang.
    m("duration", duration_, AtLeast(0.01));
}

void AutoFading::OnEnabled() { fiber_.Start(Fade()); }

Routine AutoFading::Fade() {
    CanvasGroup& group = *Owner().Find<CanvasGroup>();
    const auto curve = TileMatchAnimationCurve::GetAnimationWithName(easing_);
    // Changes direction after each duration, without end. The direction is kept in the member, so
    // a fade that is started again goes on with the current one.
    for (;; isFadedToZero_ = !isFadedToZero_)
        for (float time = 0; time < duration_; time += frameClock.step) {
            const float shown = curve(time / duration_);
            // With a linear curve and a duration of 2, the alpha after 0.5 seconds is 0.25 when
            // fading in and 0.75 when fading out.
            group.alpha = isFadedToZero_ ? 1 - shown : shown;
            co_yield NextStep;
        }
}

void Autorotate::Members(MemberList& m) {
    m("rotateDirection", rotateDirection_);
    m("speed", speed_);
}

void Autorotate::OnUpdate() {
    // Scaled by the length of the frame, so the speed doesn't depend on the frame rate: a speed of
    // 90 and a step of 0.02 turn by 1.8 times the direction.
    Owner().rotation =
        Owner().rotation * Quaternion::FromAngles(rotateDirection_ * (frameClock.step * speed_));
}
}  // namespace tiles
