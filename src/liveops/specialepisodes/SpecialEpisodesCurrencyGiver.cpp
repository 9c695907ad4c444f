#include "SpecialEpisodesCurrencyGiver.h"

#include "SpecialCurrency.h"
#include "SpecialEpisodesFeature.h"
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "level/rewards/ILevelRewardsModifiers.h"
#include "level/session/ILevelSessionBasicEvents.h"
#include "level/session/LevelPlayingContext.h"
#include "liveops/features/FeatureTypeData.h"
#include "story/episodes/model/EpisodeFlows.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/tasks/model/ITaskCosts.h"

int SpecialEpisodesCurrencyCostCalculator::CalculateRemainingRequiredCost() const {
    const Episode* const episode =
        episodeModel_.GetEpisodeFromId(specialEpisodes_.SpecialEpisodeId());
    const auto tree = episode ? taskTrees_.TryGetTaskTree(*episode) : nullptr;
    if (!tree) return 0;
    return taskTreeCostCalculator_.CalculateTotalCost(*episode, *tree).amount -
           taskTreeCostCalculator_.CalculateTotalCompletedCost(*episode, *tree).amount -
           specialCurrency_.Amount();
}

SpecialEpisodesCurrencyGiver::SpecialEpisodesCurrencyGiver(
    const SpecialEpisodesCurrencyServices& services, IFeatureActivation& activation,
    ILevelSessionBasicEvents& levels)
    : services_(services),
      activated_(activation.FeatureActivated.Connect(
          [this](const ActivatedFeatureInstanceData& run) { GiveStartAmount(run.Id()); })),
      won_(levels.OnLevelWon.Connect(
          [this](const LevelPlayingContext& context) { GiveForLevel(context); })) {}

bool SpecialEpisodesCurrencyGiver::ShouldGive() const {
    return services_.specialEpisodes.IsFeatureAvailable() &&
           services_.persistedState.IntroViewShown();
}

// Hard levels multiply this amount, so some tickets may be left over in the end.
int SpecialEpisodesCurrencyGiver::AmountForLevel() const {
    if (!ShouldGive()) return 0;
    return std::max(0, std::min(services_.config.Get()->specialCurrencyBaseReward,
                                services_.costs.CalculateRemainingRequiredCost()));
}

void SpecialEpisodesCurrencyGiver::Give(int amount, const char* reason,
                                        std::string commonName) const {
    GameItemsPackage package;
    package.items = {{SpecialCurrencyGameItemConstants::Item(), amount}};
    services_.distributor.Distribute({std::move(package), reason, std::move(commonName)});
}

// Two machines may both begin the run. The name makes sure that the tickets only count once.
void SpecialEpisodesCurrencyGiver::GiveStartAmount(const std::string& run) const {
    const int amount = services_.config.Get()->specialCurrencyStartAmount;
    if (amount > 0) Give(amount, "FeatureActivated", run + " start");
}

void SpecialEpisodesCurrencyGiver::GiveForLevel(const LevelPlayingContext& context) const {
    const int amount = AmountForLevel();
    if (!FlowContextMatching::IsMainFlow(context) || amount < 1) return;
    Give(amount, descriptionOfOrigin);
    services_.affectedItems.SetAffected(ToText(SpecialCurrencyGameItemConstants::Item()));
}
