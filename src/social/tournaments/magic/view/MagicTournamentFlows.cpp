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
static Routine PushOnce(IFlowStack& flowStack, Services&... services) {
    return flowStack.IsFlowInStack<Flow>()
               ? Routine()
               : flowStack.PushAndWait(std::make_shared<Flow>(services...));
}

// Pays in the same frame in which the player joins.
Routine MagicTournamentRewardsFlowLauncher::LaunchStartFlow() {
    rewards_.PayStart();
    return PushOnce<MagicTournamentRewardsStartFlow>(flowStack_, rewards_, flows_);
}
Routine MagicTournamentRewardsFlowLauncher::LaunchEndFlow() {
    return PushOnce<MagicTournamentRewardsEndFlow>(flowStack_, rewards_, flows_);
}

bool MagicTournamentFlowServices::WaitsForAnother() const {
    const auto data = system.activation.Data();
    return system.timeModel.TournamentFinished() && !data->HasClaimedTournamentReward &&
           !data->WasJoinedBy(account.GetProfile().Id);
}

// Paid retries are joined by the start flow instead. Signing in or out always takes players out of
// the run (TimeLimitedTournamentAccountListener), even if they're back with the profile that
// joined.
bool MagicTournamentFlowServices::MustRejoin() const {
    const auto data = system.activation.Data();
    const bool isBack = !data->JoinedAs.empty() && data->JoinedAs == account.GetProfile().Id &&
                        !system.model.JoinedTournament() && !system.timeModel.TournamentFinished();
    return system.activation.TournamentIsInProgress() && !data->RepeatingTournament &&
           !data->HasClaimedTournamentReward && !data->FinalRankPresented &&
           (isBack || tournaments::MustRejoin(data->JoinedAs, account));
}

// ---------------------------------------------------------------- joining
bool MagicTournamentStartFlow::ShouldShowIntro() const {
    if (s_.repeatChecker.RepeatingTournament()) return false;
    return (!s_.system.model.JoinedTournament() && !s_.system.viewModel.IntroViewJoinPressed) ||
           (s_.repeatChecker.CanRepeatTournament() && s_.system.timeModel.TournamentFinished());
}

Routine MagicTournamentStartFlow::Run() {
    if (!s_.connection.IsConnected()) {
        co_yield s_.screens.ShowErrorView();
        co_return;
    }
    if (ShouldShowIntro()) {
        const EnumeratorResult<bool> wasDismissed;
        co_yield s_.screens.ShowIntroView(wasDismissed);
        if (wasDismissed) co_return;
    }
    if (!s_.system.model.JoinedTournament() && s_.system.timeModel.TournamentJoinWindowFinished()) {
        co_yield s_.screens.ShowTooLateView();
        co_return;
    }
    const EnumeratorResult<bool> hasProfile;
    co_yield EnsureProfile(hasProfile);
    if (!hasProfile) co_return;
    co_yield s_.system.model.JoinedTournament() ? ShowBoard() : Join();
    s_.system.events.RefreshFeatureButton.Raise();
}

Routine MagicTournamentStartFlow::EnsureProfile(EnumeratorResult<bool> isThere) const {
    isThere.value = s_.account.HasValidProfile();
    if (isThere) co_return;
    const EnumeratorResult<Profile> made;
    co_yield s_.screens.Await(s_.account.EnsureProfileExists(made));
    isThere.value = made.value.IsValid();
    if (isThere) co_yield s_.screens.ShowProfileEditView();
}

Routine MagicTournamentStartFlow::ShowBoard() const {
    co_yield s_.screens.Await(s_.system.cloud.UpdateLeaderboard({}));
    co_yield s_.screens.ShowMainView();
}

// After a retry, there are only start rewards if it comes with unlimited lives. If joining fails,
// the next return to the main screen tries again, because the player has already pressed the
// button.
Routine MagicTournamentStartFlow::Join() const {
    co_yield s_.screens.Await(s_.system.cloud.JoinTournament({}));
    const bool isRetry = s_.system.activation.Data()->TournamentRepeatCounter > 0;
    if (s_.system.model.JoinedTournament() && (!isRetry || s_.repeatChecker.CanAddUnlimitedLives()))
        co_yield s_.rewards.LaunchStartFlow();
    s_.repeatChecker.SetRepeatingTournament(!s_.system.model.JoinedTournament());
}

// ---------------------------------------------------------------- the end
Routine MagicTournamentEndFlow::Run() {
    if (!s_.connection.IsConnected()) {
        co_yield s_.screens.ShowErrorView();
        co_return;
    }
    co_yield s_.screens.Await(FiberHelper::RunSerial(
        {s_.system.cloud.UpdateLeaderboard({}), s_.system.cloud.EndTournament({})}));
    s_.system.events.RefreshFeatureButton.Raise();  // the button's rank is final now
    if (!s_.system.model.FinalRankPresented() &&
        !s_.system.activation.Data()->HasClaimedTournamentReward) {
        co_yield s_.screens.ShowErrorView();
        co_return;
    }
    co_yield s_.screens.ShowEndView();
    co_yield s_.rewards.LaunchEndFlow();
    s_.system.events.RefreshFeatureButton.Raise();
    s_.sideButtons.RefreshActiveContainers();
}

Routine MagicTournamentFlowLauncher::LaunchStartFlow() {
    return PushOnce<MagicTournamentStartFlow>(s_.flowStack, s_);
}

Routine MagicTournamentFlowLauncher::LaunchEndFlow() {
    if (s_.flowStack.IsFlowInStack<MagicTournamentEndFlow>()) co_return;
    co_yield PushOnce<MagicTournamentEndFlow>(s_.flowStack, s_);
    if (s_.repeatChecker.RepeatingTournament()) co_yield LaunchStartFlow();
}

// ---------------------------------------------------------------- the pop-up
Routine MagicTournamentPlacement::Run(IPlacementViewPresenter& viewPresenter) {
    const MagicTournamentSystem& system = s_.system;
    if (!system.activation.IsFeatureActiveAndValid() || !s_.connection.IsConnected()) return {};
    if (system.timeModel.TournamentJoinWindowFinished()) return activator_.PayInTurn();
    if (s_.WaitsForAnother()) return {};
    if (s_.repeatChecker.RepeatingTournament()) return launcher_.LaunchStartFlow();
    if (system.timeModel.TournamentFinished() && !rewards_.EndRewardClaimed())
        return launcher_.LaunchEndFlow();
    return system.viewModel.IntroViewShown() ? Routine() : Greet(&viewPresenter);
}

// The first time, the info view opens on top of the intro.
Routine MagicTournamentPlacement::Greet(IViewPresentation* presenter) const {
    const EnumeratorResult<bool> wasDismissed;
    std::vector<Routine> views{s_.screens.ShowIntroView(presenter, wasDismissed)};
    if (s_.system.viewModel.TimesInfoViewShown() < 1) views.push_back(s_.screens.ShowInfoView());
    co_yield FiberHelper::RunParallel(std::move(views));
    s_.sideButtons.RefreshActiveContainers();
    if (!wasDismissed) co_yield launcher_.LaunchStartFlow();
}

// ---------------------------------------------------------------- beginning and closing
void MagicTournamentFeatureActivator::Run() {
    MagicTournamentActivation& activation = s_.system.activation;
    if (!fiber_.IsTerminated()) return;
    if (sending_.IsTerminated()) SendMissingPoints();
    if (!activation.HasActiveFeature()) {
        if (activation.ShouldActivateFeature()) activation.ActivateFeature();
        return;
    }
    // Players who have signed in or out since joining may still have a prize.
    const bool joined = s_.system.model.JoinedTournament() ||
                        s_.system.timeModel.TournamentEndTimestamp() > 0,
               isPaid = rewards_.EndRewardClaimed(),
               canJoin = !s_.system.timeModel.TournamentJoinWindowFinished();
    if (activation.ShouldDeactivateFeature()) {
        if (!joined || isPaid)
            Close();
        else if (s_.connection.IsConnected() && activation.CanAskForEnd(s_.account))
            fiber_.Start(PayAndClose());
    } else if (isPaid ? !(canJoin && s_.repeatChecker.CanRepeatTournament())
                      : !canJoin && !joined) {
        Close();
    }
}

void MagicTournamentFeatureActivator::SendMissingPoints() {
    if (s_.MustRejoin())
        sending_.Start(Rejoin());
    else if (s_.system.model.TournamentInProgress() && !s_.system.model.IsScoreSent())
        sending_.Start(s_.system.cloud.UpdateLeaderboard({}));
}

void MagicTournamentFeatureActivator::Close() {
    if (s_.repeatChecker.WaitsToBeJoined()) repeater_.GiveBack();
    s_.system.activation.DeactivateFeature();
}

// Also sends the points collected so far.
Routine MagicTournamentFeatureActivator::Rejoin() const {
    s_.system.model.ResetTournament();
    co_yield s_.system.cloud.JoinTournament({});
    s_.system.events.RefreshFeatureButton.Raise();
}

// If the service doesn't answer, this Shimmerfest stays until the next return to the main screen.
// The prize is only shown when the main screen is free, or when the pop-up has its turn.
Routine MagicTournamentFeatureActivator::PayAndClose() {
    co_yield OnExit([this] { isAsking_ = false; });
    isAsking_ = true;
    co_yield FiberHelper::RunSerial(
        {s_.system.cloud.UpdateLeaderboard({}), s_.system.cloud.EndTournament({})});
    isAsking_ = false;
    while (!hasTurn_ && !isMainScreenFree_()) co_yield NextStep;
    if (rewards_.CanBeSettled()) co_yield s_.rewards.LaunchEndFlow();
    if (rewards_.EndRewardClaimed()) Close();
}

Routine MagicTournamentFeatureActivator::PayInTurn() {
    constexpr float longestWait = 3;
    for (float waited = 0; isAsking_ && waited < longestWait; waited += frameClock.unscaledStep)
        co_yield NextStep;
    hasTurn_ = !isAsking_;
    co_yield OnExit([this] { hasTurn_ = false; });
    while (hasTurn_ && !fiber_.IsTerminated()) co_yield NextStep;
}
}  // namespace tournaments
