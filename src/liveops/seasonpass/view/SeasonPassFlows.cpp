#include "SeasonPassFlows.h"

#include "SeasonPassAssets.h"
#include "SeasonPassSelling.h"
#include "SeasonPassTrack.h"
#include "SeasonPassViews.h"
#include "liveops/seasonpass/SeasonPassSystemComposer.h"
#include "persistence/store/LocalStorageJSONObject.h"
#include "ui/views/stack/ShowUntil.h"

// ---------------------------------------------------------------- the info
namespace {
struct SeasonPassFirstTimeInfoViewState {
    bool hasShownInfoView = false;
    void Members(MemberList& m) { m("hasShownInfoView", hasShownInfoView); }
};

Routine ShowSeasonInfo(Ref<SeasonPassInfoView> view, std::function<bool()> isAnswered) {
    view->UpdateVisuals();
    return WaitUntilAnswered(view, std::move(isAnswered));
}
}  // namespace

void SeasonPassInfoViewController::ShowInfoView() {
    if (fiber_.IsTerminated() && services_.assets.AreAssetsReady()) fiber_.Start(Show());
}

Routine SeasonPassInfoViewController::Show() const {
    const Ref<SeasonPassInfoView> view =
        services_.assets.GetAssetModel().CreateSeasonPassInfoView();
    const ViewAnswer<bool> dismissed{{view->Dismiss, true}};
    const auto isOver = [this, dismissed] {
        return dismissed() || !services_.season.CanKeepScreensOpen();
    };
    co_yield ShowDuring(services_.viewPresentation, view, ShowSeasonInfo(view, isOver));
}

void SeasonPassInfoViewController::ShowIfFirstTime() {
    LocalStorageJSONObject<SeasonPassFirstTimeInfoViewState> storage(slot_);
    if (storage.Load().hasShownInfoView) return;
    ShowInfoView();
    storage.Save({.hasShownInfoView = true});
}

// ---------------------------------------------------------------- the track
Routine SeasonPassMainFlow::Run() {
    if (!services_.views.season.CanKeepScreensOpen() || !services_.views.assets.AreAssetsReady())
        co_return;
    const Ref<SeasonPassMainView> view =
        services_.views.assets.GetAssetModel().CreateSeasonPassMainView();
    UpdateView(*view);
    co_yield ShowDuring(viewPresentation_, view, RunUntilClosed(view));
}

Routine SeasonPassMainFlow::RunUntilClosed(Ref<SeasonPassMainView> view) {
    SeasonPassSystemComposer& season = services_.views.season;
    bool isOutdated = false;
    const auto update = [&isOutdated](const auto&...) { isOutdated = true; };
    // Closes the track when its season ends, because another device may bring the next one.
    const ViewAnswer<bool> dismissed{{view->Dismissed, true},
                                     {season.featureEvents.FeatureDeactivated, true}};
    const Connection connections[] = {
        view->RewardClaimPressed.Connect(
            [this](const SeasonPassRewardIdentifier& id) { Claim(id); }),
        season.stageEvents.StageUnlocked.Connect(update),
        season.seasonPassPurchaser.SeasonPassPurchased.Connect(update),
        season.rewardClaimer.RewardClaimed.Connect(update),
        season.featureEvents.SeasonMerged.Connect(update),
    };
    services_.info.ShowIfFirstTime();
    while (view && !dismissed() && season.CanKeepScreensOpen()) {
        // Waits until the offers are closed, so that the player sees how the row is unlocked.
        if (isOutdated && !services_.purchasesButton.IsShown()) {
            isOutdated = false;
            UpdateView(*view);
        }
        co_yield NextStep;
    }
}

void SeasonPassMainFlow::UpdateView(SeasonPassMainView& view) const {
    const SeasonPassSystemComposer& season = services_.views.season;
    if (!season.activeFeatureQuerier.HasActiveFeature()) return;
    view.UpdateVisuals(season.rewardModelFactory.Create()->SeasonPassRewardStates(),
                       season.stageResolver.GetCurrentStageNumber());
}

void SeasonPassMainFlow::Claim(const SeasonPassRewardIdentifier& rewardIdentifier) const {
    SeasonPassSystemComposer& season = services_.views.season;
    const auto model = season.rewardModelFactory.Create();
    if (const SeasonPassRewardState* const reward = model->GetRewardState(rewardIdentifier))
        season.rewardClaimer.ClaimReward(*reward);
}
