#include "SpecialEpisodesSystem.h"

#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "ui/views/tutorials/TutorialRegistries.h"

SpecialEpisodesSystem::SpecialEpisodesSystem(
    IFeatureManager& featureManager, IFeatureActivatorRegistry& activators,
    IFeatureTimerRegistry& timers, const SpecialEpisodesEconomy& economy,
    const SpecialEpisodesStory& story, const SpecialEpisodesSwitcherServices& switching,
    const SpecialEpisodesDownloadServices& downloads, ILevelSessionBasicEvents& levels,
    TutorialConditionRegistry& tutorialConditions, Commands& commands)
    : handler_(downloads.config),
      activation_(featureManager, handler_, downloads.config, downloads.mainProgression,
                  downloads.clientAssets, story.episodeModel, story.taskTrees),
      persistedState(featureManager, handler_),
      specialCurrency(economy.inventory),
      conversion_({downloads.config, featureManager, handler_, specialCurrency, economy.distributor,
                   economy.analytics}),
      specialEpisodes(featureManager, handler_, story.episodeModel, conversion_),
      downloadStarter(downloads, specialEpisodes, activation_),
      switcher(switching, specialEpisodes),
      costs_(story.episodeModel, specialEpisodes, specialCurrency, story.taskTreeCostCalculator,
             story.taskTrees),
      assetsDownloadStarter_(downloads),
      currencyGiver({downloads.config, specialEpisodes, persistedState, economy.distributor,
                     economy.affectedItems, costs_},
                    activation_, levels) {
    featureManager.RegisterFeatureHandler(handler_);
    activators.Register(activator_);
    timers.RegisterFeatureTimer(time_);
    economy.consumers.Register(specialCurrency);
    economy.amountGetters.Register(specialCurrency);
    economy.infoProviders.Register(specialCurrency);
    for (ITutorialCondition* const condition : std::initializer_list<ITutorialCondition*>{
             &featureCondition_, &loadedCondition_, &firstTaskCompletedCondition_})
        tutorialConditions.Add(*condition);
    commands.Add("SpecialEpisodes.Print",
                 "Prints which special episode is on, how many tickets the player has, and how "
                 "many more the open tasks cost",
                 [this] { Print(); });
}

void SpecialEpisodesSystem::Print() const {
    PrintLine(
        specialEpisodes.IsFeatureAvailable()
            ? Format("event {0} {1}", activation_.FeatureID(), specialEpisodes.SpecialEpisodeId())
            : "event none");
    PrintLine(Format("tickets {0}", specialCurrency.Amount()));
    PrintLine(Format("missing {0}", std::max(0, costs_.CalculateRemainingRequiredCost())));
}
