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

Routine Explain(Ref<SeasonPassInfoView> view, std::function<bool()> isAnswered) {
    view->UpdateVisuals();
    return UntilAnswered(view, std::move(isAnswered));
}
}  // namespace

void SeasonPassInfoViewController::ShowInfoView() {
    if (fiber_.IsTerminated() && s_.assets.AreAssetsReady()) fiber_.Start(Show());
}

Routine SeasonPassInfoViewController::Show() const {
    const Ref<SeasonPassInfoView> view = s_.assets.GetAssetModel().CreateSeasonPassInfoView();
    const ViewAnswer<bool> dismissed{{view->Dismiss, true}};
    const auto isOver = [this, dismissed] { return dismissed() || !s_.season.GoesOn(); };
    co_yield ShowDuring(s_.viewPresentation, view, Explain(view, isOver));
}

void SeasonPassInfoViewController::ShowForTheFirstTime() {
    LocalStorageJSONObject<SeasonPassFirstTimeInfoViewState> storage(slot_);
    if (storage.Load().hasShownInfoView) return;
    ShowInfoView();
    storage.Save({.hasShownInfoView = true});
}

// ---------------------------------------------------------------- the track
Routine SeasonPassMainFlow::Run() {
    if (!s_.views.season.GoesOn() || !s_.views.assets.AreAssetsReady()) co_return;
    const Ref<SeasonPassMainView> view = s_.views.assets.GetAssetModel().CreateSeasonPassMainView();
    UpdateView(*view);
    co_yield ShowDuring(viewPresentation_, view, Stay(view));
}

Routine SeasonPassMainFlow::Stay(Ref<SeasonPassMainView> view) {
    SeasonPassSystemComposer& season = s_.views.season;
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
    s_.info.ShowForTheFirstTime();
    while (view && !dismissed() && season.GoesOn()) {
        // Waits until the offers are closed, so that the player sees how the row is unlocked.
        if (isOutdated && !s_.selling.IsShown()) {
            isOutdated = false;
            UpdateView(*view);
        }
        co_yield NextStep;
    }
}

void SeasonPassMainFlow::UpdateView(SeasonPassMainView& view) const {
    const SeasonPassSystemComposer& season = s_.views.season;
    if (!season.activeFeatureQuerier.HasActiveFeature()) return;
    view.UpdateVisuals(season.rewardModelFactory.Create()->SeasonPassRewardStates(),
                       season.stageResolver.GetCurrentStageNumber());
}

void SeasonPassMainFlow::Claim(const SeasonPassRewardIdentifier& rewardIdentifier) const {
    SeasonPassSystemComposer& season = s_.views.season;
    const auto model = season.rewardModelFactory.Create();
    if (const SeasonPassRewardState* const reward = model->GetRewardState(rewardIdentifier))
        season.rewardClaimer.ClaimReward(*reward);
}
