// Creates all parts of the team event.
#pragma once
#include "TeamCollectionClient.h"
#include "TeamCollectionCommands.h"
#include "liveops/progression/ProgressionFeatureFactory.h"

struct TeamCollectionTeams {
    const teams::ITeamUserAccount& account;
    const teams::ITeamsClientStatus& client;
    teams::IOpenTeamViewFlow& window;
    teams::IDialogDisplayer& dialogs;
    teams::ITeamOperations& operations;
    teams::ITeamEvents& events;
};

struct TeamCollectionLevels {
    const ILevelRewardsModifiersMultiplierForCurrentAttempt& multiplier;
    ILevelRewardsModifiersAffectedItemsProviderRegistryWriter& affectedItems;
    ILevelSessionEvents& events;
    IConsequenceRegistry& consequences;
};

struct TeamCollectionShow {
    IViewPresentation& views;
    IVisualRewardFactory& visualRewards;
    IRewardFlowFactory& rewardFlows;
    IFeatureSideButtonsRefresher& sideButtons;
    IFeatureTimerRegistry& timers;
    const IViewStack& viewStack;
    const IMainViewController& mainViews;
};

class TeamCollectionSystem {
public:
    TeamCollectionSystem(TeamCollectionRun& run, TeamCollectionStandings& standings,
                         const TeamCollectionTeams& teams, const TeamCollectionLevels& levels,
                         const TeamCollectionShow& show, const ProgressionFeatureThemes& themes,
                         const ProgressionFeatureFactory& factory,
                         IGameItemsDistributor& distributor, IUserSettings& userSettings,
                         const IInternetConnectionStatus& connection, Commands& commands);

private:
    TeamCollectionMilestones milestones_;
    TeamCollectionAssets assets_;
    const TeamCollectionFlowServices services_;
    TeamCollectionFlows flows_;
    TeamCollectionItemCalculator items_;
    TeamCollectionClient client_;
    TeamCollectionFeatureButtonController button_;
    TeamCollectionTimer timer_;
    TeamCollectionConsequence consequence_;
    const TeamCollectionCommands commands_;
};
