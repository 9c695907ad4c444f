// The event's screens from the first touch to the last, and what has to be true before they can be
// shown: a connection, a team, the standings.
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

// What the team plays for next time. Its settings on the service have it, for all members.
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

    // Brings the player where the event can be shown, or says what is in the way.
    Routine EnsureAllRequirementsAreMet(EnumeratorResult<bool> result);
    bool CanAskForStandings() const;
    std::string WhatIsInTheWay() const;  // in English, for commands; empty: nothing

    Routine RunMainFlow(EnumeratorResult<bool> isReady = {});
    // On each return: whom a failed answer has kept out would win levels for nobody.
    void JoinIfMissing();
    // The last look at the shelves, and all that is due; then the team rises, stays or sinks.
    Routine RunEndFlow();
    bool IsRunningAnyFlow() const { return isRunning_ || isEnsuring_; }

    // After the end the standings have to be known before anybody is paid.
    bool CanRunEndFlow();
    // They are mostly here in a moment: whoever has come home is paid now, not the next time.
    Routine EndOnceStandingsAreHere();

private:
    Routine InitializeTeam();
    Routine OfferTeams();
    Routine ShowNotInTeam();
    Routine RunLeftTeamFlow();
    Routine ShowNoInternetDialog() const;
    Routine LoadStandings(EnumeratorResult<bool> result);
    void ReadTier();
    Routine LoadForEnd();
    Routine SayThatTheEndWaits();

    Routine Join();
    Routine ShowMainView();
    Routine StayInMainView(Ref<TeamCollectionMainView> view);
    Routine Claim(int milestoneId, Ref<TeamCollectionMainView> view);
    Routine GivePendingRewards();
    Routine UpdateTier() const;
    void OnTeamMayHaveChanged();

    const TeamCollectionFlowServices s_;
    const TeamCollectionTier tier_;
    IFeatureSideButtonsRefresher& sideButtons_;
    ProgressionFeature* feature_ = nullptr;  // since all of it was built
    bool isRunning_ = false, isEnsuring_ = false, isLoadingForEnd_ = false,
         hasSaidThatTheEndWaits_ = false;
    const std::shared_ptr<void> work_ =
        RunningWork::Add("the team's standings", [this] { return isLoadingForEnd_; });
    const Connection left_, changed_;
    Connection seen_;  // of the latest view, which leaves after its flow has ended
    Fiber loading_, joining_;
};
