// Grants tickets for winning levels, as long as there are tasks to pay with them.
#pragma once
#include "ISpecialEpisodes.h"

class LevelPlayingContext;
struct ActivatedFeatureInstanceData;
struct IEpisodeModel;
struct IEpisodeTaskTreeIterator;
struct IFeatureActivation;
struct IGameItemsDistributor;
struct ILevelRewardsModifiersAffectedItemsReminderWriter;
struct ILevelSessionBasicEvents;
struct ISpecialCurrency;
struct ISpecialEpisodesPersistedState;
struct ITaskTreeCostCalculator;
struct SpecialEpisodesConfig;
template <class T> struct IConfigGetter;

class SpecialEpisodesCurrencyCostCalculator {
public:
    SpecialEpisodesCurrencyCostCalculator(const IEpisodeModel& episodeModel,
                                          const ISpecialEpisodes& specialEpisodes,
                                          const ISpecialCurrency& specialCurrency,
                                          const ITaskTreeCostCalculator& taskTreeCostCalculator,
                                          IEpisodeTaskTreeIterator& taskTrees)
        : episodeModel_(episodeModel),
          specialEpisodes_(specialEpisodes),
          specialCurrency_(specialCurrency),
          taskTreeCostCalculator_(taskTreeCostCalculator),
          taskTrees_(taskTrees) {}

    // The tickets that the player still needs for the open tasks. Below 0 if some will be left.
    int CalculateRemainingRequiredCost() const;

private:
    const IEpisodeModel& episodeModel_;
    const ISpecialEpisodes& specialEpisodes_;
    const ISpecialCurrency& specialCurrency_;
    const ITaskTreeCostCalculator& taskTreeCostCalculator_;
    IEpisodeTaskTreeIterator& taskTrees_;
};

struct SpecialEpisodesCurrencyServices {
    const IConfigGetter<SpecialEpisodesConfig>& config;
    const ISpecialEpisodes& specialEpisodes;
    const ISpecialEpisodesPersistedState& persistedState;
    IGameItemsDistributor& distributor;
    ILevelRewardsModifiersAffectedItemsReminderWriter& affectedItems;
    const SpecialEpisodesCurrencyCostCalculator& costs;
};

class SpecialEpisodesCurrencyGiver : public ISpecialEpisodesCurrencyGiver {
public:
    static constexpr auto descriptionOfOrigin = "LevelCompleted";

    SpecialEpisodesCurrencyGiver(const SpecialEpisodesCurrencyServices& services,
                                 IFeatureActivation& activation, ILevelSessionBasicEvents& levels);
    bool ShouldGive() const override;
    int AmountForLevel() const override;

private:
    void Give(int amount, const char* reason, std::string commonName = {}) const;
    void GiveStartAmount(const std::string& run) const;
    void GiveForLevel(const LevelPlayingContext& context) const;

    const SpecialEpisodesCurrencyServices services_;
    const Connection activated_, won_;
};
