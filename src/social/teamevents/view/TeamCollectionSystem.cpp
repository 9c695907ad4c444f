#include "TeamCollectionSystem.h"

#include "liveops/progression/ProgressionFeatureViews.h"

TeamCollectionSystem::TeamCollectionSystem(
    TeamCollectionRun& run, TeamCollectionStandings& standings, const TeamCollectionTeams& teams,
    const TeamCollectionLevels& levels, const TeamCollectionShow& show,
    const ProgressionFeatureThemes& themes, const ProgressionFeatureFactory& factory,
    IGameItemsDistributor& distributor, IUserSettings& userSettings,
    const IInternetConnectionStatus& connection, Commands& commands)
    : milestones_(run, standings, distributor, userSettings),
      assets_(TeamCollectionFeatureHandler::FeatureId, run.handler, themes),
      services_{run,           standings,    milestones_,        assets_,
                teams.account, teams.client, teams.window,       teams.dialogs,
                connection,    show.views,   show.visualRewards, show.rewardFlows},
      flows_(services_, teams.operations, teams.events, show.sideButtons),
      items_(levels.multiplier, levels.events),
      client_(services_, flows_, items_, distributor),
      button_(items_, teams.account),
      timer_(run),
      consequence_(services_, items_),
      commands_(commands, services_, flows_, client_, show.viewStack, show.mainViews) {
    ProgressionFeature& feature =
        factory.CreateFeature(TeamCollectionFeatureHandler::FeatureId, run.handler, assets_,
                              client_, button_, RegisterFeatureTimer::No);
    flows_.Initialize(feature);
    client_.HookIntroViewShown(feature.IntroViewController.ViewShown);
    show.timers.RegisterFeatureTimer(timer_);
    levels.affectedItems.Register(client_);
    levels.consequences.Register(consequence_);
}
