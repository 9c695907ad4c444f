/*
 * Fills and animates the view before a main level, and passes clicks on as events without deciding
 * anything about the level itself. Initialize creates one button per booster, and later calls go
 * through those buttons to change their state. It has to come before the opening animation, which
 * walks the same buttons. The exit warning works differently from the other clicks: its buttons
 * store an answer that a routine polls. The routines hold a Ref to the view and test it after
 * waiting, because the view can be destroyed in the meantime.
 */
#include "MainPreGameView.h"

#include "IBoosterModel.h"
#include "PreGameBoosterButton.h"
#include "board/level/LevelBasicData.h"
#include "board/play/IGameboardFacade.h"
#include "board/view/board/AddCopyOfTemplate.h"
#include "board/view/goals/VisualGoalSlot.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/text.h"
#include "foundation/collections/contains.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "level/context/ILevelPlayingContextVisuals.h"
#include "level/next/ILevelInfo.h"
#include "liveops/ads/rewarded/view/AttachAdsWidget.h"
#include "ui/languages/L.h"

void MainPreGameView::Members(MemberList& m) {
    m("levelInfoLabel", levelInfoLabel_);
    m("difficultyInfoLabel", difficultyInfoLabel_);
    m("boosterButton", boosterButton_);
    m("boosterAreaParent", boosterAreaParent_);
    m("goals", goals_);
    m("goalSlot", goalSlot_);
    m("withoutGoals", noGoalsNode_);
    m("rewardedAdsPivot", rewardedAdsPivot_);
    m("exitWarning", exitWarning_);
    m("exitWarningText", exitWarningText_);
    m("disableWhileWarningIsRunning", disableWhileWarningIsRunning_);
}

void MainPreGameView::Actions(ActionList& a) {
    a("PlayClickRegistered", [this] { Play.Raise(); });
    a("ExitClickRegistered", [this] { Exit.Raise(); });
    // The two warning buttons store an answer instead of raising an event; ConfirmExit picks it up
    // on a later step.
    a("CancelExitClickRegistered", [this] { warningClickState_ = WarningClickState::CancelExit; });
    a("ExitRegardlessOfWarningClickRegistered",
      [this] { warningClickState_ = WarningClickState::Exit; });
}

// ---------------------------------------------------------------- the level
static std::string DifficultyText(const ILevelInfo& info) {
    const LevelDifficulty difficulty = info.LumoraLevel().Difficulty();
    const bool isHard = difficulty == LevelDifficulty::Hard,
               isVeryHard = difficulty == LevelDifficulty::VeryHard;
    // Outside the tournament a level that is neither hard nor very hard gives an empty text, and
    // Initialize then hides the label. In the tournament the text is never empty, since it carries
    // the level number: in English, a hard level 12 gives "HARD LEVEL 12".
    if (!info.Context().IsFlowContextAFullMatch(PlayFlowIdentifiers::EocAttemptsTournament))
        return isHard ? L::Get("HARD") : isVeryHard ? L::Get("SUPER HARD") : "";
    const std::string kind = isHard       ? L::Get("HARD LEVEL")
                             : isVeryHard ? L::Get("SUPER HARD LEVEL")
                                          : L::Get("LEVEL");
    return Format("{0} {1}", kind, info.LumoraLevel().LevelNumber());
}

void MainPreGameView::Initialize(const ILevelInfo& flowInfo,
                                 const std::vector<IBoosterDefinition*>& boosters) {
    const bool isTournament =
        flowInfo.Context().IsFlowContextAFullMatch(PlayFlowIdentifiers::EocAttemptsTournament);
    // In a tournament the title leaves out the level number, because the difficulty label shows
    // it.
    levelInfoLabel_->Set(isTournament
                             ? L::Get("Tournament")
                             : Format(L::Get("Level {0}"), flowInfo.LumoraLevel().LevelNumber()));
    const std::string difficulty = DifficultyText(flowInfo);
    difficultyInfoLabel_->Set(difficulty);
    difficultyInfoLabel_->Owner().SetActive(!difficulty.empty());
    for (const IBoosterDefinition* const booster : boosters) {
        auto& button = Assets::Create<PreGameBoosterButton>(boosterButton_, *boosterAreaParent_);
        button.Owner().name = "PreGameBoosterButton" + booster->MetaData().id;
        button.Initialize(*booster);
        // The connection is kept in clicks_, as a member of the view, because the handler uses the
        // view.
        clicks_.push_back(
            button.OnClick.Connect([this](const std::string& id) { ClickedBooster.Raise(id); }));
        buttons_.emplace_back(button);
    }
    for (auto* const visuals : Owner().FindAllBelow<ILevelPlayingContextVisuals>(Search::All))
        visuals->UpdateVisuals(flowInfo.Context());
}

void MainPreGameView::ShowGoals(const IGameboardFacade& gameboard) {
    const auto goals = gameboard.GetGoalsLeft();
    // The node is optional, unlike goals_, which is used unchecked as soon as there is a goal.
    if (noGoalsNode_) noGoalsNode_->SetActive(goals.empty());
    for (IGoalData* const goal : goals) {
        auto* const icon =
            AddCopyOfTemplate<VisualGoalPiece>("GameBoard/Goals/" + goal->IconId(), *goals_);
        if (!icon) continue;
        icon->Initialize(goal->Colors());
        auto& slot = Assets::Create<VisualGoalSlot>(goalSlot_, *goals_);
        slot.Owner().SetLayerRecursively(goals_->layer);
        slot.Initialize(*goal, *icon);
    }
}

// ---------------------------------------------------------------- the boosters
void MainPreGameView::UpdateBoosterState(const PreGameBoosterState& state) {
    for (const auto& button : buttons_) {
        const std::string& id = button->BoosterId();
        const auto isIn = [&id](const std::vector<std::string>& list) {
            return Contains(list, id);
        };
        const auto amount = state.available.find(id);
        // The order matters because an id can be in several lists: locked beats all others, and
        // any reason to be selected beats the plain amount. A picked booster with 3 left is shown
        // as selected with both flags false; one in no list and without an amount is shown as
        // active with 0.
        if (isIn(state.locked))
            button->SetAsLocked();
        else if (isIn(state.unlimited) || isIn(state.free) || isIn(state.picked))
            button->SetAsSelected(isIn(state.unlimited), isIn(state.free));
        else
            button->SetAsActive(amount == state.available.end() ? 0 : amount->second);
    }
}

void MainPreGameView::UpdateUnlimitedTimers(std::string_view item, int secondsLeft) {
    for (const auto& button : buttons_)
        if (button->BoosterId() == item) button->UpdateUnlimitedTimer(secondsLeft);
}

void MainPreGameView::HideAll() {
    for (const auto& button : buttons_) button->Hide();
}

Routine MainPreGameView::RunOpenViewVisuals() { return Open(*this); }

Routine MainPreGameView::Open(Ref<MainPreGameView> view) {
    co_yield FiberHelper::Wait(0.15f);
    if (!view) co_return;
    std::vector<Routine> entrances;
    for (const auto& button : view->buttons_) {
        button->SetToPreActiveStateAnimation();
        // The size before the push is the button's index, so three buttons get 0, 1 and 2.
        entrances.push_back(button->AnimateActiveStateIn(float(entrances.size())));
    }
    co_yield FiberHelper::RunParallel(std::move(entrances));
    // AwaitsAnswer stays false until the last entrance has finished.
    if (view) view->hasOpened_ = true;
}

// ---------------------------------------------------------------- videos, and leaving
void MainPreGameView::PositionAdsWidget(IRewardedAdsWidget& widget) {
    AttachAdsWidget(*rewardedAdsPivot_, widget);
}

void MainPreGameView::ShowWarning(bool show) {
    exitWarning_->SetActive(show);
    for (const Ref<Node>& node : disableWhileWarningIsRunning_) node->SetActive(!show);
}

Routine MainPreGameView::ShowWarningOnExit(std::string warningMessage,
                                           EnumeratorResult<bool> cancelExitResult) {
    exitWarningText_->Set(std::move(warningMessage));
    return ConfirmExit(*this, std::move(cancelExitResult));
}

// Ignores answers at first, so that a double press on the exit button doesn't answer the question.
Routine MainPreGameView::ConfirmExit(Ref<MainPreGameView> view, EnumeratorResult<bool> cancels) {
    view->ShowWarning(true);
    co_yield FiberHelper::Wait(0.35f);
    // Drops what was stored during the wait as well as the answer to an earlier warning, which
    // would otherwise end the loop at once.
    if (view) view->warningClickState_ = WarningClickState::Undefined;
    while (view && view->warningClickState_ == WarningClickState::Undefined) co_yield NextStep;
    // Without a view there is no answer, so the result keeps the value it came with.
    if (!view) co_return;
    view->ShowWarning(false);
    co_yield NextStep;
    // True means that the player stays; leaving regardless gives false.
    cancels.value = view && view->warningClickState_ == WarningClickState::CancelExit;
}
