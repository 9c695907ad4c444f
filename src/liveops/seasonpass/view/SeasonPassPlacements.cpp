#include "SeasonPassPlacements.h"

#include "SeasonPassAssets.h"
#include "SeasonPassViews.h"
#include "boot/configuration/IConfigGetter.h"
#include "foundation/flows/run_flow.h"
#include "liveops/placements/IPlacementViewPresenter.h"
#include "liveops/seasonpass/SeasonPassRules.h"
#include "liveops/seasonpass/SeasonPassSystemComposer.h"
#include "persistence/store/LocalStorageJSONObject.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- the intro
Routine SeasonPassIntroViewPlacement::Run(IPlacementViewMediator& views,
                                          EnumeratorResult<bool> breakFlow) {
    SeasonPassSystemComposer& season = services_.views.season;
    if (season.seasonPassFeatureActivation.ShouldActivateFeature())
        season.seasonPassFeatureActivation.ActivateFeature();
    const bool mustTell = season.activeFeatureQuerier.HasActiveFeature() &&
                          services_.views.assets.AreAssetsReady() &&
                          !season.introShownStorage.HasShowIntro();
    return mustTell ? Show(&views, std::move(breakFlow)) : Routine();
}

// Saves first that the player has seen the intro, because they may quit while it's open.
Routine SeasonPassIntroViewPlacement::Show(IPlacementViewMediator* views,
                                           EnumeratorResult<bool> breakFlow) const {
    const Ref<SeasonPassIntroView> view =
        services_.views.assets.GetAssetModel().CreateSeasonPassIntroView();
    services_.views.season.introShownStorage.MarkIntroAsShown();
    const ViewAnswer<bool> opens{{view->OpenSeasonPass, true}, {view->Dismiss, false}};
    co_yield ShowUntil(*views, view, opens);
    co_yield views->WaitForAnimatingViews();
    if (!opens.ValueOr(false)) co_return;
    breakFlow.value = true;
    co_yield RunFlow(std::make_shared<SeasonPassMainFlow>(services_, *views));
}

Routine SeasonPassDeepLinkPlacement::Run(IPlacementViewMediator& views,
                                         EnumeratorResult<bool> breakFlow) {
    if (!std::exchange(showRequested_, false)) return {};
    if (!services_.views.season.activeFeatureQuerier.HasActiveFeature() ||
        !services_.views.season.introShownStorage.HasShowIntro())
        return intro_.Run(views, std::move(breakFlow));
    return RunFlow(std::make_shared<SeasonPassMainFlow>(services_, views));
}

// ---------------------------------------------------------------- the reminder
namespace {
struct SeasonPassReminderState {
    DateTime remindedAt;  // the smallest date means never
    void Members(MemberList& m) { m("remindedAt", remindedAt); }
};
constexpr int secondsInDay = 86400;
}  // namespace

bool SeasonPassReminder::ShouldShowReminder() const {
    const SeasonPassSystemComposer& season = services_.season;
    if (!season.activeFeatureQuerier.HasActiveFeature() || !services_.assets.AreAssetsReady() ||
        season.seasonPassPurchaser.HasPurchasedSeasonPass())
        return false;
    const auto setup = config_.Get()->ReminderSetup;
    if (!setup || !setup->ReminderEnabled ||
        season.stageResolver.GetCurrentStageNumber() < setup->RequiredUnlockedStages ||
        season.activeFeatureQuerier.GetActiveFeatureSecondsLeft() >
            std::int64_t(setup->DaysBeforeEnding) * secondsInDay)
        return false;
    PlayerPrefsSignedString slot = slot_;
    const DateTime last = LocalStorageJSONObject<SeasonPassReminderState>(slot).Load().remindedAt;
    return (DateTime::Now() - last).Seconds() >= setup->ReminderCooldownMinutes * 60.0;
}

void SeasonPassReminder::SetAsReminded() {
    LocalStorageJSONObject<SeasonPassReminderState>(slot_).Save({DateTime::Now()});
}

Routine SeasonPassReminderPlacement::Run(IPlacementViewMediator& views, EnumeratorResult<bool>) {
    return reminder_.ShouldShowReminder() ? Show(&views) : Routine();
}

// The rewards that the player has reached, but only gets with the pass.
std::vector<SeasonPassRewardState> SeasonPassReminderPlacement::UnlockableRewards() const {
    const int stage = services_.views.season.stageResolver.GetCurrentStageNumber();
    std::vector<SeasonPassRewardState> unlockable;
    for (const auto& row :
         services_.views.season.rewardModelFactory.Create()->SeasonPassRewardStates())
        for (const SeasonPassRewardState& one : row)
            if (one.IsLocked && one.Identifier.Stage <= stage && one.HasRewards())
                unlockable.push_back(one);
    return unlockable;
}

Routine SeasonPassReminderPlacement::Show(IPlacementViewMediator* views) {
    const Ref<SeasonPassReminderView> view =
        services_.views.assets.GetAssetModel().CreateSeasonPassReminderView();
    view->UpdateVisuals(UnlockableRewards());
    const ViewAnswer<bool> isBought{
        {view->Dismiss, false},
        {services_.views.season.seasonPassPurchaser.SeasonPassPurchased, true}};
    co_yield ShowUntil(*views, view, [this, isBought] {
        return isBought() || !services_.views.season.CanKeepScreensOpen();
    });
    if (isBought.ValueOr(false))
        co_yield RunFlow(std::make_shared<SeasonPassMainFlow>(services_, *views));
    reminder_.SetAsReminded();
}

// ---------------------------------------------------------------- the end
bool SeasonPassEndFlow::IsDue() const {
    const SeasonPassFeatureActivation& activation = services_.season.seasonPassFeatureActivation;
    return activation.FeatureEnabled() ? activation.ShouldDeactivateFeature()
                                       : activation.HasActiveFeature();
}

Routine SeasonPassEndFlow::Run(IPlacementViewMediator& views) { return End(&views); }
Routine SeasonPassEndFlow::Run() { return End(&services_.viewPresentation); }

// Checks again after the view, because another device may have ended the season, or the calendar
// may have given it more time.
Routine SeasonPassEndFlow::End(IViewPresentation* viewPresentation) {
    if (isRunning_) co_return;
    isRunning_ = true;
    co_yield OnExit([this] { isRunning_ = false; });
    if (IsDue() && services_.assets.AreAssetsReady()) {
        const Ref<SeasonPassEndView> view =
            services_.assets.GetAssetModel().CreateSeasonPassEndView();
        co_yield ShowUntil(*viewPresentation, view, view->Dismiss);
        if (IsDue()) co_yield services_.rules.unclaimedRewardFlow.Run();
    }
    if (Routine rest = services_.rules.unclaimedRewardFlow.ShowLatePrizes())
        co_yield std::move(rest);
}
