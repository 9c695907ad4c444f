#include "FloorIsLavaViewControllers.h"

#include "FloorIsLavaMainView.h"
#include "FloorIsLavaViews.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "social/challenges/elimination/BattleRoyaleData.h"
#include "social/challenges/elimination/IBattleRoyale.h"
#include "social/challenges/lava/FloorIsLavaPrize.h"
#include "social/challenges/lava/FloorIsLavaViewAnimationState.h"
#include "ui/views/stack/HidesOthers.h"
#include "ui/views/stack/IViewPresentation.h"
#include "ui/views/stack/ShowUntil.h"

static int AmountOfFirst(const GameItemsPackage& package) {
    return package.items.empty() ? 0 : package.items.front().amount;
}

// ---------------------------------------------------------------- the field
Routine FloorIsLavaMainViewController::Run() {
    view_ = s_.assets.GetAssetModel().CreateFloorIsLavaMainView();
    const int capacity = view_->AvatarsCapacity();
    const FloorIsLavaMainViewData now = GetViewData(s_.field, capacity);
    view_->UpdateVisuals(
        s_.animationState.ShouldAnimate()
            ? GetSnapshotData(now, s_.animationState.GetSnapshot(), s_.field.avatars, capacity)
            : now);
    dismissed_ = view_->Dismiss.Connect([this] { isViewOpen_ = false; });
    asked_ = view_->OpenInfoView.Connect([this] { info_.Start(ShowInfo()); });
    return ShowDuring(viewPresentation_, view_, Stay(now));
}

// A merge may end or replace the run in the meantime.
Routine FloorIsLavaMainViewController::Stay(FloorIsLavaMainViewData now) {
    const std::string runId = s_.activator.FeatureInstanceId();
    const bool hadExpired = s_.activator.HasExpired();
    co_yield viewPresentation_.WaitForAnimatingViews();
    if (view_ && s_.animationState.ShouldAnimate()) {
        view_->Animate(now);
        s_.animationState.ClearSnapshot();
    }
    if (view_) SetHidesOthers(s_.viewStack, *view_, true);
    while (view_ && isViewOpen_ && s_.activator.FeatureInstanceId() == runId &&
           s_.activator.HasExpired() == hadExpired)
        co_yield NextStep;
    if (view_) SetHidesOthers(s_.viewStack, *view_, false);
    info_.Terminate();
}

Routine FloorIsLavaMainViewController::ShowInfo() const {
    const BattleRoyaleMetaData metaData = s_.field.featureData.GetMetaData();
    FloorIsLavaInfoView& view = s_.assets.GetAssetModel().CreateFloorIsLavaInfoView();
    const Routine shown = ShowUntil(viewPresentation_, view, view.OnDismiss);
    view.UpdateVisuals(metaData.StartingNumberOfPlayers, AmountOfFirst(metaData.Rewards),
                       metaData.ProgressRequiredForCompletion);
    return shown;
}

Routine FloorIsLavaViewControllers::ShowMainView(IViewPresentation& viewPresentation) {
    return RunFlow(std::make_shared<FloorIsLavaMainViewController>(s_, viewPresentation));
}

// ---------------------------------------------------------------- the other screens
int FloorIsLavaViewControllers::GemReward() const { return AmountOfFirst(s_.rewards.GetRewards()); }

FloorIsLavaIntroViewData FloorIsLavaViewControllers::Invitation() const {
    return {.HasCooldown = s_.time.HasActiveCooldownTimer(), .IsOver = s_.activator.HasExpired()};
}

// Keeps the view up to date, because the pause or the run may end while it's open.
Routine FloorIsLavaViewControllers::Invite(Ref<FloorIsLavaIntroView> view,
                                           ViewAnswer<bool> answer) const {
    while (view && !answer()) {
        view->UpdateVisuals(Invitation());
        co_yield NextStep;
    }
}

Routine FloorIsLavaViewControllers::Intro(IViewPresentation* viewPresentation,
                                          EnumeratorResult<bool> hasActivated) const {
    const Ref<FloorIsLavaIntroView> view = s_.assets.GetAssetModel().CreateFloorIsLavaIntroView();
    Event<> begins;
    const Connection pressed = view->Continue.Connect([&] {
        const FloorIsLavaIntroViewData now = Invitation();
        if (!now.HasCooldown && !now.IsOver) begins.Raise();
    });
    const ViewAnswer<bool> answer{{begins, true}, {view->Dismiss, false}};
    co_yield ShowDuring(*viewPresentation, view, Invite(view, answer));
    hasActivated.value = answer.Or(false);
    if (hasActivated.value) s_.sprintStarter.StartSprint();
}

static Routine RunLobby(Ref<FloorIsLavaLobbyView> view, IViewPresentation* viewPresentation) {
    const ViewAnswer<bool> goesOn{{view->Continue, true}};
    co_yield viewPresentation->WaitForAnimatingViews();
    if (view) view->AnimateView();
    while (view && !goesOn()) co_yield NextStep;
}

Routine FloorIsLavaViewControllers::ShowLobbyView(IViewPresentation& viewPresentation) {
    FloorIsLavaLobbyView& view = s_.assets.GetAssetModel().CreateFloorIsLavaLobbyView();
    view.InitializeView({GemReward(), s_.field.avatars.GetCurrentSprintAvatars(0)});
    return ShowDuring(viewPresentation, view, RunLobby(view, &viewPresentation));
}

Routine FloorIsLavaViewControllers::Reward(IViewPresentation* viewPresentation) const {
    if (s_.field.progression.ProgressionState() != BattleRoyaleProgressionState::Completed)
        co_return;
    const Ref<FloorIsLavaRewardView> view = s_.assets.GetAssetModel().CreateFloorIsLavaRewardView();
    view->UpdateVisuals({GemReward(), AmountOfFirst(s_.rewards.GetFinalReward()),
                         s_.field.avatars.GetCurrentSprintAvatars(0)});
    co_yield ShowUntil(*viewPresentation, view, view->Continue);
    if (const FloorIsLavaPrize::Paid paid = s_.prize.Pay()) co_yield s_.prize.PresentRewards(paid);
}
