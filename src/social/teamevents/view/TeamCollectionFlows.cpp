#include "TeamCollectionFlows.h"

#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_runner.h"
#include "foundation/flows/run_flow.h"
#include "foundation/time/clock.h"
#include "liveops/entrypoints/IFeatureSideButtonFactory.h"
#include "liveops/progression/ProgressionFeature.h"
#include "liveops/progression/ProgressionFeatureActivator.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/TeamEvents.h"
#include "social/teams/operations/IDialogDisplayer.h"
#include "social/teams/operations/ITeamOperations.h"
#include "social/teams/views/IOpenTeamViewFlow.h"
#include "social/teams/views/ITeamsClientStatus.h"
#include "ui/languages/L.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

// ---------------------------------------------------------------- the team's tier
// Also in service/Teams.cpp, which gives teams of made-up players a tier that suits them.
static constexpr auto tierKey = "tct";

int TeamCollectionTier::TierOf(const teams::Team& team) {
    const Json* const tier = team.Settings().Find(tierKey);
    return tier ? std::max(int(tier->Integer()), 0) : 0;
}

Routine TeamCollectionTier::GetTeamTier(EnumeratorResult<std::optional<int>> result) const {
    const EnumeratorResult<teams::Team> team;
    co_yield operations_.GetUserTeam({teams::TeamData::SETTINGS_PROPERTY_NAME}, team);
    if (team.value.Exists()) result.value = TierOf(team.value);
}

Routine TeamCollectionTier::UpdateTeamTier(int newTier) const {
    return operations_.PatchSettings(Json::Table({{tierKey, newTier}}), Json(), {});
}

// ---------------------------------------------------------------- leaving the team
TeamCollectionFlows::TeamCollectionFlows(const TeamCollectionFlowServices& services,
                                         teams::ITeamOperations& operations,
                                         teams::ITeamEvents& teamEvents,
                                         IFeatureSideButtonsRefresher& sideButtons)
    : services_(services),
      tier_(operations),
      sideButtons_(sideButtons),
      left_(teamEvents.PlayerLeftTeam.Connect([this] {
          if (!services_.standings.WasJoinedByCurrentProfile()) return;
          services_.run.GetInstanceData()->PlayerLeftTeam = true;
          services_.run.Save();
      })),
      changed_(teamEvents.TeamChangedSinceLastSync.Connect([this] { OnTeamMayHaveChanged(); })) {}

// After the player has signed in, their team isn't known at first.
void TeamCollectionFlows::OnTeamMayHaveChanged() {
    if (!services_.account.IsTeamKnown() || !services_.standings.SeemsToHaveLeft()) return;
    services_.run.GetInstanceData()->PlayerLeftTeam = true;
    services_.run.Save();
}

// Creates the farewell view before the event ends. If its art is missing, it's left out.
Routine TeamCollectionFlows::RunLeftTeamFlow() {
    Ref<TeamCollectionScreen> farewell;
    if (services_.assets.AreAssetsAvailable())
        farewell = services_.assets.Get().CreateLeaveTeamView();
    feature_->ProgressionFeatureActivator.Deactivate();
    sideButtons_.RefreshActiveContainers();
    if (!farewell) co_return;
    ViewAnswer<TeamCollectionScreen::ScreenAction> answer;
    answer.AnswerWith(farewell->ActionChosen);
    co_yield ShowUntil(services_.views, farewell, answer);
}

// ---------------------------------------------------------------- requirements
bool TeamCollectionFlows::CanFetchStandings() const {
    return services_.connection.IsConnected() && services_.account.IsTeamMember();
}

std::string TeamCollectionFlows::FindProblem() const {
    if (!services_.run.HasActiveFeature()) return "There is no team event now";
    if (!services_.connection.IsConnected()) return "The service can't be reached";
    if (!services_.account.IsTeamMember()) return "The player has no team";
    if (services_.run.GetInstanceData()->PlayerLeftTeam) return "The player has left the team";
    return services_.standings.GetLeaderboard() ? "" : "The standings can't be loaded";
}

Routine TeamCollectionFlows::ShowNoInternetDialog() const {
    return services_.dialogs.ShowInfoMessage(
        L::Get("Connection Error"),
        L::Get("You need to be connected to the internet to participate in this feature."));
}

// The team window only opens once this view is closed.
Routine TeamCollectionFlows::OfferTeams() {
    using ScreenAction = TeamCollectionScreen::ScreenAction;
    const Ref<TeamCollectionScreen> view = services_.assets.Get().CreateNotInTeamView();
    ViewAnswer<ScreenAction> answer;
    answer.AnswerWith(view->ActionChosen);
    co_yield OnExit([&window = services_.teamWindow, answer] {
        if (answer.ValueOr(ScreenAction::Close) == ScreenAction::OpenTeams) window.Run();
    });
    co_yield ShowUntil(services_.views, view, answer);
}

// Waits until the player has closed the team window, so that nothing else opens in the meantime.
Routine TeamCollectionFlows::ShowNotInTeam() {
    co_yield OfferTeams();
    while (services_.teamWindow.IsRunning()) co_yield NextStep;
}

Routine TeamCollectionFlows::InitializeTeam() {
    if (!services_.teamsClient.IsInitialized()) co_yield services_.teamWindow.Initialize({});
}

Routine TeamCollectionFlows::EnsureAllRequirementsAreMet(EnumeratorResult<bool> result) {
    result.value = false;
    if (!services_.run.HasActiveFeature() || std::exchange(isCheckingRequirements_, true))
        co_return;
    co_yield OnExit([this] { isCheckingRequirements_ = false; });
    services_.standings.LeaveRunOfOtherProfile();
    if (!services_.connection.IsConnected())
        co_yield ShowNoInternetDialog();
    else if (!services_.run.IsOn() && !services_.standings.WasJoinedByCurrentProfile())
        co_yield services_.dialogs.ShowInfoMessage(
            L::Get("Time's up!"), L::Get("This one is over. The next one begins soon."));
    else if (services_.run.HasJoined() &&
             !services_.standings.WasJoinedByCurrentProfile())  // the account is signed out
        co_yield services_.dialogs.ShowInfoMessage(L::Get("Sign in"),
                                                   L::Get("The board can't be read right now."));
    else if (services_.run.GetInstanceData()->PlayerLeftTeam)  // another team wouldn't help
        co_yield RunLeftTeamFlow();
    else if (!services_.account.IsTeamMember())
        co_yield ShowNotInTeam();
    else
        co_yield LoadStandings(result);
}

Routine TeamCollectionFlows::LoadStandings(EnumeratorResult<bool> result) {
    services_.dialogs.ShowWaitMessage();
    co_yield OnExit([&dialogs = services_.dialogs] { dialogs.CloseWaitMessage(); });
    co_yield InitializeTeam();
    co_yield services_.standings.JoinTournament();
    co_yield services_.standings.UpdateLocalLeaderboard();
    const auto state = services_.run.GetInstanceData();
    if (!state) co_return;
    if (state->PlayerLeftTeam || services_.standings.IsEntryMissing()) {
        services_.dialogs.CloseWaitMessage();
        co_yield RunLeftTeamFlow();
        co_return;
    }
    if (!services_.standings.GetLeaderboard()) {
        services_.dialogs.CloseWaitMessage();
        co_yield ShowNoInternetDialog();
        co_return;
    }
    StoreTier();
    result.value = services_.run.HasActiveFeature();
}

// Only reads the tier once for each run, because the chests that the team plays for don't change
// during a run. The team is known, because the player has joined.
void TeamCollectionFlows::StoreTier() {
    const auto state = services_.run.GetInstanceData();
    if (state->Tier >= 0) return;
    state->Tier = TeamCollectionTier::TierOf(services_.account.MyTeam());
    services_.run.Save();
}

Routine TeamCollectionFlows::Join() {
    co_yield services_.standings.JoinTournament();
    if (services_.run.HasJoined()) StoreTier();
}

void TeamCollectionFlows::JoinIfNeeded() {
    services_.standings.LeaveRunOfOtherProfile();
    if (services_.run.IsOn() && !services_.run.HasJoined() && CanFetchStandings() &&
        !IsRunningAnyFlow() && joining_.IsTerminated())
        joining_.Start(Join());
}

// ---------------------------------------------------------------- the main view
Routine TeamCollectionFlows::RunMainFlow(EnumeratorResult<bool> isReady) {
    if (IsRunningAnyFlow()) co_return;
    co_yield EnsureAllRequirementsAreMet(isReady);
    if (!isReady) co_return;
    isRunning_ = true;
    co_yield OnExit([this] { isRunning_ = false; });
    co_yield ShowMainView();
}

Routine TeamCollectionFlows::ShowMainView() {
    const Ref<TeamCollectionMainView> view = services_.assets.Get().CreateMainView();
    const auto setup = services_.run.GetSetupData();
    view->Show(services_.account.MyTeam(),
               {services_.standings.GetLeaderboard(),
                setup ? setup->LeaderboardRewards : std::vector<PresentsRewardPackage>(),
                services_.milestones.GetComponentData(), services_.standings.GetTeamScore(),
                services_.milestones.GetCurrentTierMaxPoints()});
    if (view->Shelves())
        seen_ = view->Shelves()->Seen.Connect([this](const auto& shown) {
            services_.milestones.SetLastSeenMilestoneProgress(shown);
        });
    return ShowDuring(services_.views, view, RunMainViewUntilClosed(view));
}

Routine TeamCollectionFlows::RunMainViewUntilClosed(Ref<TeamCollectionMainView> view) {
    ViewAnswer<TeamCollectionScreen::ScreenAction> answer;
    answer.AnswerWith(view->ActionChosen);
    FiberRunner claims;
    Connection claimed;
    if (view->Shelves())
        claimed = view->Shelves()->ClaimMilestone.Connect(
            [&](int id) { claims.Run(Claim(id, view), StepOnce::Yes); });
    co_yield WaitUntilAnswered(view, answer);
}

// The player gets the rewards before they fly.
Routine TeamCollectionFlows::Claim(int milestoneId, Ref<TeamCollectionMainView> view) {
    TeamCollectionShelf* const shelf = view->Shelves()->FindShelf(milestoneId);
    const auto all = services_.milestones.GetComponentData();
    const auto data = std::ranges::find(all, milestoneId, &TeamCollectionMilestoneData::Id);
    if (!shelf || data == all.end()) co_return;
    const auto shown = services_.visualRewards.CreateVisualReward(data->Rewards);
    if (data->HasClaimed) shelf->Chest().ShowClaimed();  // on another device
    if (!services_.milestones.TryClaimRewards(milestoneId).empty()) co_return;
    shelf->Chest().ShowClaimed();
    co_yield RunFlow(
        services_.rewardFlows.CreateFloatAwayFlow(shown, shelf->Chest().RewardPivot()));
}

// ---------------------------------------------------------------- the end
bool TeamCollectionFlows::CanRunEndFlow() {
    if (IsRunningAnyFlow()) return false;
    if (!services_.run.HasJoined() || services_.run.GetInstanceData()->PlayerLeftTeam ||
        services_.standings.IsEntryMissing() || services_.standings.AreFinal())
        return true;
    // If the player has signed out, the prizes wait until the next run.
    if (!services_.standings.WasJoinedByCurrentProfile()) return services_.run.IsNextRunAvailable();
    if (loading_.IsTerminated())
        loading_.Start(services_.connection.IsConnected() ? LoadFinalStandings()
                                                          : ShowNoInternetOnce());
    return false;
}

// Only tells the player once, not at each return without a connection.
Routine TeamCollectionFlows::ShowNoInternetOnce() {
    if (!std::exchange(hasShownNoInternet_, true)) co_yield ShowNoInternetDialog();
}

Routine TeamCollectionFlows::LoadFinalStandings() {
    hasShownNoInternet_ = false;
    isLoadingFinalStandings_ = true;
    co_yield OnExit([this] { isLoadingFinalStandings_ = false; });
    co_yield InitializeTeam();
    co_yield services_.standings.UpdateLocalLeaderboard();
}

Routine TeamCollectionFlows::EndWhenStandingsArrive() {
    constexpr float longestWait = 3;
    const std::string run = services_.run.GetFeatureId();
    for (float waited = 0; !loading_.IsTerminated() && waited < longestWait;
         waited += services_.connection.IsConnected() ? frameClock.unscaledStep : 0)
        co_yield NextStep;
    IProgressionFeatureActivator& activator = feature_->ProgressionFeatureActivator;
    if (!activator.ShouldDeactivate() || !services_.standings.AreFinal() || IsRunningAnyFlow())
        co_return;
    co_yield RunEndFlow();
    if (run == services_.run.GetFeatureId()) activator.Deactivate();
}

Routine TeamCollectionFlows::RunEndFlow() {
    const auto state = services_.run.GetInstanceData();
    // If another profile has joined, the run only ends on this device, because that player may
    // still be paid on another one.
    if (!services_.standings.WasJoinedByCurrentProfile()) state->TeamJoined.clear();
    if (!services_.standings.IsCurrentTeamSameAsTournamentTeam() ||
        !services_.standings.GetLeaderboard() || !services_.assets.AreAssetsAvailable())
        co_return;
    isRunning_ = true;
    co_yield OnExit([this] { isRunning_ = false; });
    if (!state->EndPaid) {
        co_yield ShowMainView();
        co_yield GivePendingRewards();
    }
    // Another device may have ended the run in the meantime, and started the next one.
    if (services_.standings.GetLeaderboard()) co_yield UpdateTier();
}

// Marks and gives the rewards in one call, and shows them afterwards.
Routine TeamCollectionFlows::GivePendingRewards() {
    const std::shared_ptr<PresentsRewardPackage> package = services_.milestones.MakeEndReward();
    if (!package) co_return;
    const auto shown = services_.visualRewards.CreateVisualReward(package);
    services_.milestones.PayEndRewards();
    shown->viewSetup = {.title = L::Get("Team Event Ended!"), .blurBackground = true};
    co_yield RunFlow(services_.rewardFlows.CreateFlow(shown));
}

// The first member who returns changes the tier for everybody. If the run was switched off early,
// the tier doesn't fall, because the team had no time to fill its shelves.
Routine TeamCollectionFlows::UpdateTier() const {
    const auto state = services_.run.GetInstanceData();
    if (!state || state->Tier < 0) co_return;
    const int before = state->Tier,
              step = services_.milestones.HasFinishedAllMilestones() ? 1
                     : services_.run.IsOn()                          ? 0
                                                                     : -1,
              wanted = std::clamp(before + step, 0, services_.milestones.GetMaxTier());
    if (wanted == before) co_return;
    const EnumeratorResult<std::optional<int>> now;
    co_yield tier_.GetTeamTier(now);
    if (now.value == before) co_yield tier_.UpdateTeamTier(wanted);
}
