#include "SpecialEpisodesCurrencyGiver.h"

#include "SpecialCurrency.h"
#include "SpecialEpisodesFeature.h"
#include "boot/configuration/IConfigGetter.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "level/rewards/ILevelRewardsModifiers.h"
#include "level/session/ILevelSessionBasicEvents.h"
#include "level/session/LevelPlayingContext.h"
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
    : s_(services),
      activated_(activation.FeatureActivated.Connect([this](const ActivatedFeatureInstanceData&) {
          s_.specialCurrency.Add(s_.config.Get()->specialCurrencyStartAmount, "FeatureActivated");
      })),
      won_(levels.OnLevelWon.Connect(
          [this](const LevelPlayingContext& context) { GiveForLevel(context); })) {}

bool SpecialEpisodesCurrencyGiver::ShouldGive() const {
    return s_.specialEpisodes.IsFeatureAvailable() && s_.persistedState.IntroViewShown();
}

// Hard levels multiply what is granted here, so some tickets may be left in the end.
void SpecialEpisodesCurrencyGiver::GiveForLevel(const LevelPlayingContext& context) const {
    if (!FlowContextMatching::IsMainFlow(context) || !ShouldGive()) return;
    const int amount = std::min(s_.config.Get()->specialCurrencyBaseReward,
                                s_.costs.CalculateRemainingRequiredCost());
    if (amount < 1) return;
    const GameItemId ticket = SpecialCurrencyGameItemConstants::Item();
    GameItemsPackage package;
    package.items = {{ticket, amount}};
    s_.distributor.Distribute({std::move(package), descriptionOfOrigin});
    s_.affectedItems.SetAffected(ToText(ticket));
}
