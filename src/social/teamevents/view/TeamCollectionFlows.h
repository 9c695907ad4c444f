// Leads the player through the event's screens, and makes sure that they can be shown: there has to
// be a connection, a team and the standings.
#pragma once
#include "TeamCollectionAssets.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/flows/running_work.h"
#include "social/teamevents/TeamCollectionMilestones.h"
#include "social/teamevents/TeamCollectionStandings.h"

struct IFeatureSideButtonsRefresher;
struct IGameItemsDistributor;
struct IRewardFlowFactory;
struct IViewPresentation;
struct IVisualRewardFactory;
struct ProgressionFeature;
namespace teams {
struct IDialogDisplayer;
struct IOpenTeamViewFlow;
struct ITeamEvents;
struct ITeamOperations;
struct ITeamsClientStatus;
}  // namespace teams

struct TeamCollectionFlowServices {
    TeamCollectionRun& run;
    TeamCollectionStandings& standings;
    TeamCollectionMilestones& milestones;
    TeamCollectionAssets& assets;
    const teams::ITeamUserAccount& account;
    const teams::ITeamsClientStatus& teamsClient;
    teams::IOpenTeamViewFlow& teamWindow;
    teams::IDialogDisplayer& dialogs;
    const IInternetConnectionStatus& connection;
    IViewPresentation& views;
    IVisualRewardFactory& visualRewards;
    IRewardFlowFactory& rewardFlows;
};

// The team's tier, which decides on the chests of its next run. It's in the team's settings on the
// service, for all members.
class TeamCollectionTier {
public:
    explicit TeamCollectionTier(teams::ITeamOperations& operations) : operations_(operations) {}
    static int TierOf(const teams::Team& team);
    Routine GetTeamTier(EnumeratorResult<std::optional<int>> result) const;
    Routine UpdateTeamTier(int newTier) const;

private:
    teams::ITeamOperations& operations_;
};

class TeamCollectionFlows {
public:
    TeamCollectionFlows(const TeamCollectionFlowServices& services,
                        teams::ITeamOperations& operations, teams::ITeamEvents& teamEvents,
                        IFeatureSideButtonsRefresher& sideButtons);
    void Initialize(ProgressionFeature& feature) { feature_ = &feature; }

    // Prepares all that the event's screens need. If the connection, the team or the standings are
    // missing, the player is told, and the result is false.
    Routine EnsureAllRequirementsAreMet(EnumeratorResult<bool> result);
    bool CanFetchStandings() const;
    std::string FindProblem() const;  // in English, for commands; empty if there is none

    Routine RunMainFlow(EnumeratorResult<bool> isReady = {});
    // Joins the run if the player hasn't joined yet, because their levels wouldn't count otherwise.
    // Call this at each return to the main screen.
    void JoinIfNeeded();
    // Shows the shelves one last time and pays everything that is due. Then the team's tier rises,
    // stays or falls.
    Routine RunEndFlow();
    bool IsRunningAnyFlow() const { return isRunning_ || isCheckingRequirements_; }

    // The prizes depend on the final standings. If prizes may be due but the standings are missing,
    // starts to load the standings and returns false.
    bool CanRunEndFlow();
    // Waits a moment for the final standings, so that the player is paid now and not at the next
    // return.
    Routine EndWhenStandingsArrive();

private:
    Routine InitializeTeam();
    Routine OfferTeams();
    Routine ShowNotInTeam();
    Routine RunLeftTeamFlow();
    Routine ShowNoInternetDialog() const;
    Routine LoadStandings(EnumeratorResult<bool> result);
    void StoreTier();
    Routine LoadFinalStandings();
    Routine ShowNoInternetOnce();

    Routine Join();
    Routine ShowMainView();
    Routine RunMainViewUntilClosed(Ref<TeamCollectionMainView> view);
    Routine Claim(int milestoneId, Ref<TeamCollectionMainView> view);
    Routine GivePendingRewards();
    Routine UpdateTier() const;
    void OnTeamMayHaveChanged();

    const TeamCollectionFlowServices services_;
    const TeamCollectionTier tier_;
    IFeatureSideButtonsRefresher& sideButtons_;
    ProgressionFeature* feature_ = nullptr;  // null until Initialize is called
    bool isRunning_ = false, isCheckingRequirements_ = false, isLoadingFinalStandings_ = false,
         hasShownNoInternet_ = false;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("the team's standings", [this] { return isLoadingFinalStandings_; });
    const Connection left_, changed_;
    Connection seen_;  // of the latest view, which closes after its flow has ended
    Fiber loading_, joining_;
};
