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

static int AmountOfFirstItem(const GameItemsPackage& package) {
    return package.items.empty() ? 0 : package.items.front().amount;
}

// ---------------------------------------------------------------- the main view
Routine FloorIsLavaMainViewController::Run() {
    view_ = services_.assets.GetAssetModel().CreateFloorIsLavaMainView();
    const int capacity = view_->AvatarsCapacity();
    const FloorIsLavaMainViewData now = GetViewData(services_.field, capacity);
    view_->UpdateVisuals(services_.animationState.ShouldAnimate()
                             ? GetSnapshotData(now, services_.animationState.GetSnapshot(),
                                               services_.field.avatars, capacity)
                             : now);
    dismissed_ = view_->Dismiss.Connect([this] { isViewOpen_ = false; });
    infoRequested_ = view_->OpenInfoView.Connect([this] { infoFiber_.Start(ShowInfo()); });
    return ShowDuring(viewPresentation_, view_, RunUntilClosed(now));
}

// A merge may end or replace the run in the meantime.
Routine FloorIsLavaMainViewController::RunUntilClosed(FloorIsLavaMainViewData now) {
    const std::string runId = services_.activator.FeatureInstanceId();
    const bool hadExpired = services_.activator.HasExpired();
    co_yield viewPresentation_.WaitForAnimatingViews();
    if (view_ && services_.animationState.ShouldAnimate()) {
        view_->Animate(now);
        services_.animationState.ClearSnapshot();
    }
    if (view_) SetHidesOthers(services_.viewStack, *view_, true);
    while (view_ && isViewOpen_ && services_.activator.FeatureInstanceId() == runId &&
           services_.activator.HasExpired() == hadExpired)
        co_yield NextStep;
    if (view_) SetHidesOthers(services_.viewStack, *view_, false);
    infoFiber_.Terminate();
}

Routine FloorIsLavaMainViewController::ShowInfo() const {
    const BattleRoyaleMetaData metaData = services_.field.featureData.GetMetaData();
    FloorIsLavaInfoView& view = services_.assets.GetAssetModel().CreateFloorIsLavaInfoView();
    const Routine shown = ShowUntil(viewPresentation_, view, view.OnDismiss);
    view.UpdateVisuals(metaData.StartingNumberOfPlayers, AmountOfFirstItem(metaData.Rewards),
                       metaData.ProgressRequiredForCompletion);
    return shown;
}

Routine FloorIsLavaViewControllers::ShowMainView(IViewPresentation& viewPresentation) {
    return RunFlow(std::make_shared<FloorIsLavaMainViewController>(services_, viewPresentation));
}

// ---------------------------------------------------------------- the other screens
int FloorIsLavaViewControllers::GemReward() const {
    return AmountOfFirstItem(services_.rewards.GetRewards());
}

FloorIsLavaIntroViewData FloorIsLavaViewControllers::Invitation() const {
    return {.HasCooldown = services_.time.HasActiveCooldownTimer(),
            .IsOver = services_.activator.HasExpired()};
}

// Keeps the view up to date, because the pause or the run may end while it's open.
Routine FloorIsLavaViewControllers::Invite(Ref<FloorIsLavaIntroView> view,
                                           ViewAnswer<bool> answer) const {
    while (view && !answer()) {
        view->UpdateVisuals(Invitation());
        co_yield NextStep;
    }
}

Routine FloorIsLavaViewControllers::RunIntroView(IViewPresentation* viewPresentation,
                                                 EnumeratorResult<bool> hasActivated) const {
    const Ref<FloorIsLavaIntroView> view =
        services_.assets.GetAssetModel().CreateFloorIsLavaIntroView();
    Event<> begins;
    const Connection pressed = view->Continue.Connect([&] {
        const FloorIsLavaIntroViewData now = Invitation();
        if (!now.HasCooldown && !now.IsOver) begins.Raise();
    });
    const ViewAnswer<bool> answer{{begins, true}, {view->Dismiss, false}};
    co_yield ShowDuring(*viewPresentation, view, Invite(view, answer));
    hasActivated.value = answer.ValueOr(false);
    if (hasActivated.value) services_.sprintStarter.StartSprint();
}

static Routine RunLobby(Ref<FloorIsLavaLobbyView> view, IViewPresentation* viewPresentation) {
    const ViewAnswer<bool> goesOn{{view->Continue, true}};
    co_yield viewPresentation->WaitForAnimatingViews();
    if (view) view->AnimateView();
    while (view && !goesOn()) co_yield NextStep;
}

Routine FloorIsLavaViewControllers::ShowLobbyView(IViewPresentation& viewPresentation) {
    FloorIsLavaLobbyView& view = services_.assets.GetAssetModel().CreateFloorIsLavaLobbyView();
    view.InitializeView({GemReward(), services_.field.avatars.GetCurrentSprintAvatars(0)});
    return ShowDuring(viewPresentation, view, RunLobby(view, &viewPresentation));
}

Routine FloorIsLavaViewControllers::Reward(IViewPresentation* viewPresentation) const {
    if (services_.field.progression.ProgressionState() != BattleRoyaleProgressionState::Completed)
        co_return;
    const Ref<FloorIsLavaRewardView> view =
        services_.assets.GetAssetModel().CreateFloorIsLavaRewardView();
    view->UpdateVisuals({GemReward(), AmountOfFirstItem(services_.rewards.GetFinalReward()),
                         services_.field.avatars.GetCurrentSprintAvatars(0)});
    co_yield ShowUntil(*viewPresentation, view, view->Continue);
    if (const FloorIsLavaPrize::Paid paid = services_.prize.Pay())
        co_yield services_.prize.PresentRewards(paid);
}
