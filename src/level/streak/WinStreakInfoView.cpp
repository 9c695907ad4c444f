#include "WinStreakInfoView.h"

#include "WinStreak.h"
#include "board/game/SwapTutorialSystem.h"
#include "engine/canvas/text.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "persistence/settings/IUserSettings.h"
#include "ui/languages/L.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/IViewStack.h"
#include "ui/views/stack/ShowUntil.h"

void WinStreakInfoViewTier::Members(MemberList& m) {
    m("tier", tier);
    m("snoffleAnchor", snoffleAnchor);
    m("checkmark", checkmark);
    m("backgroundBasket", backgroundBasket);
    m("skelda", skelda);
}

// ---------------------------------------------------------------- the view
void WinStreakInfoView::Members(MemberList& m) {
    m("backgroundImage", backgroundImage_);
    m("snoffle", snoffle_);
    m("tiers", tiers_);
    m("message", message_);
}

void WinStreakInfoView::Actions(ActionList& a) {
    a("ClickedCloseView", [this] { TappedToCloseView.Raise(); });
    a("ClickedPurchase", [this] { TappedToPurchase.Raise(); });
}

// Players usually read this before the streak starts, and before they have met Quenby.
void WinStreakInfoView::Inject(IWinStreak&, IWinStreakAvailability& winStreakAvailability) {
    message_->Set(Format(
        L::Get(
            "Quenby brings the post. From level {0} on there's a parcel of boosters for you, too: "
            "the more levels you win in a row, the bigger it gets. Lose one, and the streak is "
            "over."),
        winStreakAvailability.GetUnlockLevelHumanReadable()));
}

void WinStreakInfoView::SetCurrentTier(int tier) {
    for (const WinStreakInfoViewTier& row : tiers_) {
        if (row.tier == tier) snoffle_->SetWorldPosition(row.snoffleAnchor->WorldPosition());
        row.checkmark->SetActive(row.tier == tier);
    }
}

// ---------------------------------------------------------------- showing the view
Routine WinStreakInfoViewController::ShowView(StreakTier tier, StreakBackground background) {
    return Show(&viewPresentation_,
                tier == StreakTier::Last ? winStreak_.LastTier() : winStreak_.CurrentTier(),
                background);
}

// Runs once the view is open, because the rows aren't in their places before that.
static Routine RunInfoView(Ref<WinStreakInfoView> view, int tier, StreakBackground background) {
    view->Initialize(background == StreakBackground::Gameboard);
    view->SetCurrentTier(tier);
    const ViewAnswer<bool> closes{{view->TappedToCloseView, true}, {view->TappedToPurchase, true}};
    co_yield WaitUntilAnswered(view, closes);
}

Routine WinStreakInfoViewController::Show(IViewPresentation* presentation, int tier,
                                          StreakBackground background) {
    const Ref<WinStreakInfoView> view = CreateView<WinStreakInfoView>(WinStreakInfoView::path);
    co_yield ShowDuring(*presentation, view, RunInfoView(view, tier, background));
    co_yield presentation->WaitForAnimatingViews();
}

// ---------------------------------------------------------------- opening by itself
Routine WinStreakInfoViewFlow::Run(StreakBackground background) {
    const bool matters =
        winStreak_.IsAvailable() ||
        (winStreak_.IsEnabled() && winStreakAvailability_.WillActivateAtNextLevel());
    if (!SwapTutorialSystem::globalEnabled || !matters ||
        userSettings_.GetSettings<WinStreakPersistableState>()->hasSeenWinStreakInfo)
        co_return;
    co_yield FiberHelper::Wait(1);
    const auto controller = viewControllerFactory_.Create();
    if (!dynamic_cast<WinStreakInfoView*>(viewStack_.ForemostView()))  // unless it's already open
        co_yield controller->ShowView(StreakTier::Current, background);
    userSettings_.GetSettings<WinStreakPersistableState>()->hasSeenWinStreakInfo = true;
    userSettings_.SaveLocalSettings();
}

// ---------------------------------------------------------------- opening with a button
void WinStreakInfoButton::Members(MemberList& m) {
    m("showLastTier", showLastTier_);
    m("showBackground", showBackground_);
}

void WinStreakInfoButton::Actions(ActionList& a) {
    a("TapToShowInfoClicked", [this] { ShowInfo(); });
}

static Routine RunInfo(std::unique_ptr<IWinStreakInfoViewController> controller, StreakTier tier,
                       StreakBackground background) {
    co_yield controller->ShowView(tier, background);
}

void WinStreakInfoButton::ShowInfo() {
    if (!fiber_.IsTerminated() || !viewControllerFactory_) return;
    fiber_.Start(RunInfo(viewControllerFactory_->Create(),
                         showLastTier_ ? StreakTier::Last : StreakTier::Current,
                         showBackground_ ? StreakBackground::Gameboard : StreakBackground::None));
}
