// Creates the rules of special episodes and connects them.
#pragma once
#include "SpecialCurrency.h"
#include "SpecialEpisodes.h"
#include "SpecialEpisodesConditions.h"
#include "SpecialEpisodesCurrencyGiver.h"
#include "SpecialEpisodesDownloads.h"
#include "SpecialEpisodesSwitcher.h"

class Commands;
struct TutorialConditionRegistry;
struct IFeatureTimerRegistry;

struct SpecialEpisodesEconomy {
    IInventoryService& inventory;
    IGameItemConsumerRegistry& consumers;
    IGameItemAmountGetterRegistry& amountGetters;
    IGameItemInfoProviderRegistry& infoProviders;
    IGameItemsDistributor& distributor;
    ILevelRewardsModifiersAffectedItemsReminderWriter& affectedItems;
    IAnalytics& analytics;
};

struct SpecialEpisodesStory {
    IEpisodeModel& episodeModel;
    IEpisodeTaskTreeIterator& taskTrees;
    const ITaskTreeCostCalculator& taskTreeCostCalculator;
};

class SpecialEpisodesSystem {
public:
    SpecialEpisodesSystem(IFeatureManager& featureManager, IFeatureActivatorRegistry& activators,
                          IFeatureTimerRegistry& timers, const SpecialEpisodesEconomy& economy,
                          const SpecialEpisodesStory& story,
                          const SpecialEpisodesSwitcherServices& switching,
                          const SpecialEpisodesDownloadServices& downloads,
                          ILevelSessionBasicEvents& levels,
                          TutorialConditionRegistry& tutorialConditions, Commands& commands);

private:
    void Print() const;

    SpecialEpisodesFeatureHandler handler_;
    SpecialEpisodesActivation activation_;
    SpecialEpisodesActivator activator_{activation_};
    SpecialEpisodesTime time_{activation_};

public:
    SpecialEpisodesPersistedState persistedState;
    SpecialCurrency specialCurrency;

private:
    const SpecialCurrencyConversion conversion_;

public:
    SpecialEpisodes specialEpisodes;
    SpecialEpisodesDownloadStarter downloadStarter;
    SpecialEpisodesSwitcher switcher;

private:
    const SpecialEpisodesCurrencyCostCalculator costs_;
    const SpecialEpisodesAssetsDownloadStarter assetsDownloadStarter_;

public:
    SpecialEpisodesCurrencyGiver currencyGiver;

private:
    SpecialEpisodesFeatureCondition featureCondition_;
    SpecialEpisodesLoadedCondition loadedCondition_{specialEpisodes};
    SpecialEpisodesFirstTaskCompletedCondition firstTaskCompletedCondition_;
};
