#include "MagicTournamentFlows.h"

#include "cloud/accounts/IAccount.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/run_flow.h"
#include "foundation/time/clock.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"
#include "liveops/placements/IPlacementViewPresenter.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/effects/VisualReward.h"
#include "ui/languages/L.h"

namespace tournaments {
// ---------------------------------------------------------------- rewards
Routine MagicTournamentRewardsStartFlow::Run() {
    const MagicTournamentRewards::Paid paid = rewards_.ClaimStart();
    if (!paid) co_return;
    paid->viewSetup = {.title = L::Get("Shimmerfest Started!"), .blurBackground = true};
    co_yield RunFlow(flows_.CreateAutoOpenClaimFlow(paid));
}

Routine MagicTournamentRewardsEndFlow::Run() {
    const MagicTournamentRewards::Paid paid = rewards_.ClaimEnd();
    if (!paid) co_return;
    paid->viewSetup = {.title = L::Get("Shimmerfest Ranking Rewards!"),
                       .blurBackground = true,
                       .showExternalWidget = true};
    co_yield RunFlow(flows_.CreateFlow(paid));
}

template <class Flow, class... Services>
static Routine PushUnlessInStack(IFlowStack& flowStack, Services&... services) {
    return flowStack.IsFlowInStack<Flow>()
               ? Routine()
               : flowStack.PushAndWait(std::make_shared<Flow>(services...));
}

// Pays in the same frame in which the player joins.
Routine MagicTournamentRewardsFlowLauncher::LaunchStartFlow() {
    rewards_.PayStart();
    return PushUnlessInStack<MagicTournamentRewardsStartFlow>(flowStack_, rewards_, flows_);
}
Routine MagicTournamentRewardsFlowLauncher::LaunchEndFlow() {
    return PushUnlessInStack<MagicTournamentRewardsEndFlow>(flowStack_, rewards_, flows_);
}

bool MagicTournamentFlowServices::HasPrizeOfOtherProfile() const {
    const auto data = system.activation.Data();
    return system.timeModel.TournamentFinished() && !data->HasClaimedTournamentReward &&
           !data->WasJoinedBy(account.GetProfile().Id);
}

// True if the player has signed in since joining, or is back with the profile that joined: signing
// in or out always takes players out of the run (TimeLimitedTournamentAccountListener). Paid
// retries are joined by the start flow instead.
bool MagicTournamentFlowServices::MustRejoin() const {
    const auto data = system.activation.Data();
    const bool isBack = !data->JoinedProfileId.empty() &&
                        data->JoinedProfileId == account.GetProfile().Id &&
                        !system.model.JoinedTournament() && !system.timeModel.TournamentFinished();
    return system.activation.TournamentIsInProgress() && !data->RepeatingTournament &&
           !data->HasClaimedTournamentReward && !data->FinalRankPresented &&
           (isBack || tournaments::MustRejoin(data->JoinedProfileId, account));
}

// ---------------------------------------------------------------- joining
bool MagicTournamentStartFlow::ShouldShowIntro() const {
    if (services_.repeatChecker.RepeatingTournament()) return false;
    return (!services_.system.model.JoinedTournament() &&
            !services_.system.viewModel.IntroViewJoinPressed) ||
           (services_.repeatChecker.CanRepeatTournament() &&
            services_.system.timeModel.TournamentFinished());
}

Routine MagicTournamentStartFlow::Run() {
    if (!services_.connection.IsConnected()) {
        co_yield services_.screens.ShowErrorView();
        co_return;
    }
    if (ShouldShowIntro()) {
        const EnumeratorResult<bool> wasDismissed;
        co_yield services_.screens.ShowIntroView(wasDismissed);
        if (wasDismissed) co_return;
    }
    if (!services_.system.model.JoinedTournament() &&
        services_.system.timeModel.TournamentJoinWindowFinished()) {
        co_yield services_.screens.ShowTooLateView();
        co_return;
    }
    const EnumeratorResult<bool> hasProfile;
    co_yield EnsureProfile(hasProfile);
    if (!hasProfile) co_return;
    co_yield services_.system.model.JoinedTournament() ? ShowBoard() : Join();
    services_.system.events.RefreshFeatureButton.Raise();
}

Routine MagicTournamentStartFlow::EnsureProfile(EnumeratorResult<bool> isThere) const {
    isThere.value = services_.account.HasValidProfile();
    if (isThere) co_return;
    const EnumeratorResult<Profile> made;
    co_yield services_.screens.RunBehindSpinner(services_.account.EnsureProfileExists(made));
    isThere.value = made.value.IsValid();
    if (isThere) co_yield services_.screens.ShowProfileEditView();
}

Routine MagicTournamentStartFlow::ShowBoard() const {
    co_yield services_.screens.RunBehindSpinner(services_.system.cloud.UpdateLeaderboard({}));
    co_yield services_.screens.ShowMainView();
}

// After a retry, there are only start rewards if it comes with unlimited lives. If joining fails,
// the next return to the main screen tries again, because the player has already pressed the
// button.
Routine MagicTournamentStartFlow::Join() const {
    co_yield services_.screens.RunBehindSpinner(services_.system.cloud.JoinTournament({}));
    const bool isRetry = services_.system.activation.Data()->TournamentRepeatCounter > 0;
    if (services_.system.model.JoinedTournament() &&
        (!isRetry || services_.repeatChecker.CanAddUnlimitedLives()))
        co_yield services_.rewards.LaunchStartFlow();
    services_.repeatChecker.SetRepeatingTournament(!services_.system.model.JoinedTournament());
}

// ---------------------------------------------------------------- the end
Routine MagicTournamentEndFlow::Run() {
    if (!services_.connection.IsConnected()) {
        co_yield services_.screens.ShowErrorView();
        co_return;
    }
    co_yield services_.screens.RunBehindSpinner(FiberHelper::RunSerial(
        {services_.system.cloud.UpdateLeaderboard({}), services_.system.cloud.EndTournament({})}));
    services_.system.events.RefreshFeatureButton.Raise();  // the rank may have changed
    if (!services_.system.model.FinalRankPresented() &&
        !services_.system.activation.Data()->HasClaimedTournamentReward) {
        co_yield services_.screens.ShowErrorView();
        co_return;
    }
    co_yield services_.screens.ShowEndView();
    co_yield services_.rewards.LaunchEndFlow();
    services_.system.events.RefreshFeatureButton.Raise();
    services_.sideButtons.RefreshActiveContainers();
}

Routine MagicTournamentFlowLauncher::LaunchStartFlow() {
    return PushUnlessInStack<MagicTournamentStartFlow>(services_.flowStack, services_);
}

Routine MagicTournamentFlowLauncher::LaunchEndFlow() {
    if (services_.flowStack.IsFlowInStack<MagicTournamentEndFlow>()) co_return;
    co_yield PushUnlessInStack<MagicTournamentEndFlow>(services_.flowStack, services_);
    if (services_.repeatChecker.RepeatingTournament()) co_yield LaunchStartFlow();
}

// ---------------------------------------------------------------- the pop-up
Routine MagicTournamentPlacement::Run(IPlacementViewPresenter& viewPresenter) {
    const MagicTournamentSystem& system = services_.system;
    if (!system.activation.IsFeatureActiveAndValid() || !services_.connection.IsConnected())
        return {};
    if (system.timeModel.TournamentJoinWindowFinished()) return activator_.PayDuringPopUps();
    if (services_.HasPrizeOfOtherProfile()) return {};
    if (services_.repeatChecker.RepeatingTournament()) return launcher_.LaunchStartFlow();
    if (system.timeModel.TournamentFinished() && !rewards_.EndRewardClaimed())
        return launcher_.LaunchEndFlow();
    return system.viewModel.IntroViewShown() ? Routine() : ShowIntroViews(&viewPresenter);
}

// The first time, the info view opens on top of the intro.
Routine MagicTournamentPlacement::ShowIntroViews(IViewPresentation* presenter) const {
    const EnumeratorResult<bool> wasDismissed;
    std::vector<Routine> views{services_.screens.ShowIntroView(presenter, wasDismissed)};
    if (services_.system.viewModel.TimesInfoViewShown() < 1)
        views.push_back(services_.screens.ShowInfoView());
    co_yield FiberHelper::RunParallel(std::move(views));
    services_.sideButtons.RefreshActiveContainers();
    if (!wasDismissed) co_yield launcher_.LaunchStartFlow();
}

// ---------------------------------------------------------------- beginning and closing
void MagicTournamentFeatureActivator::Run() {
    MagicTournamentActivation& activation = services_.system.activation;
    if (!fiber_.IsTerminated()) return;
    if (sending_.IsTerminated()) SendMissingPoints();
    if (!activation.HasActiveFeature()) {
        if (activation.ShouldActivateFeature()) activation.ActivateFeature();
        return;
    }
    // Players who have signed in or out since joining may still have a prize.
    const bool joined = services_.system.model.JoinedTournament() ||
                        services_.system.timeModel.TournamentEndTimestamp() > 0,
               isPaid = rewards_.EndRewardClaimed(),
               canJoin = !services_.system.timeModel.TournamentJoinWindowFinished();
    if (activation.ShouldDeactivateFeature()) {
        if (!joined || isPaid)
            Close();
        else if (services_.connection.IsConnected() && activation.CanRequestEnd(services_.account))
            fiber_.Start(PayAndClose());
    } else if (isPaid ? !(canJoin && services_.repeatChecker.CanRepeatTournament())
                      : !canJoin && !joined) {
        Close();
    }
}

void MagicTournamentFeatureActivator::SendMissingPoints() {
    if (services_.MustRejoin())
        sending_.Start(Rejoin());
    else if (services_.system.model.TournamentInProgress() && !services_.system.model.IsScoreSent())
        sending_.Start(services_.system.cloud.UpdateLeaderboard({}));
}

void MagicTournamentFeatureActivator::Close() {
    if (services_.repeatChecker.IsWaitingToBeJoined()) repeater_.RefundRetry();
    services_.system.activation.DeactivateFeature();
}

// Also sends the points collected so far.
Routine MagicTournamentFeatureActivator::Rejoin() const {
    services_.system.model.ResetTournament();
    co_yield services_.system.cloud.JoinTournament({});
    services_.system.events.RefreshFeatureButton.Raise();
}

// If the service doesn't answer, the next return to the main screen tries again. The prize is only
// shown when the main screen is free, or when the pop-up has its turn.
Routine MagicTournamentFeatureActivator::PayAndClose() {
    co_yield OnExit([this] { isFetchingEnd_ = false; });
    isFetchingEnd_ = true;
    co_yield FiberHelper::RunSerial(
        {services_.system.cloud.UpdateLeaderboard({}), services_.system.cloud.EndTournament({})});
    isFetchingEnd_ = false;
    while (!isPayingDuringPopUps_ && !isMainScreenFree_()) co_yield NextStep;
    if (rewards_.IsEndRewardReady()) co_yield services_.rewards.LaunchEndFlow();
    if (rewards_.EndRewardClaimed()) Close();
}

Routine MagicTournamentFeatureActivator::PayDuringPopUps() {
    constexpr float longestWait = 3;
    for (float waited = 0; isFetchingEnd_ && waited < longestWait;
         waited += frameClock.unscaledStep)
        co_yield NextStep;
    isPayingDuringPopUps_ = !isFetchingEnd_;
    co_yield OnExit([this] { isPayingDuringPopUps_ = false; });
    while (isPayingDuringPopUps_ && !fiber_.IsTerminated()) co_yield NextStep;
}
}  // namespace tournaments
