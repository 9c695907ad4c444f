/*
 * Works out the price of a task or a whole tree, and announces that prices may have changed when
 * the configuration is updated. A price joins the episode's currency with an amount found from the
 * tiers of the episode and the task. Both totals get their prices through ITaskCostCalculator and
 * skip tasks without one. No price is stored here.
 */
#include "TaskCosts.h"

#include "IActiveTaskCollection.h"
#include "ITaskTree.h"
#include "boot/configuration/IConfigurationRepository.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeCurrencyGetter.h"
#include "story/episodes/model/IEpisodeEvents.h"
#include "story/episodes/model/IEpisodeTierGetter.h"

#include <stdexcept>

GameItemAmount GameItemAmountMerger::Merge(const GameItemAmount& a, const GameItemAmount& b) {
    const GameItemId nothing;
    // Lets a sum start without an item: nothing merged with 5 coins gives 5 coins. If neither
    // amount has an id, both tests fail, the ids are equal and the amounts are added.
    if (a.id == nothing && b.id != nothing) return b;
    if (b.id == nothing && a.id != nothing) return a;
    if (a.id != b.id)
        throw std::logic_error("Cannot merge amounts of different game items IDs: " +
                               a.id.ToString() + " vs " + b.id.ToString());
    return {a.id, a.amount + b.amount};
}

std::optional<GameItemAmount> TaskCostCalculator::TryGetCostFromTask(
    const Episode* episode, const StoryTaskData& task) const {
    if (!episode || task.automatic) return std::nullopt;
    const EpisodeTier& tier = episodeTierGetter_.GetEpisodeTier(episode);
    return GameItemAmount{episodeCurrencyGetter_.GetCurrencyFor(*episode),
                          episodeTierTaskCostGetter_.GetTaskCost(tier, task.tier)};
}

GameItemAmount TaskTreeCostCalculator::CalculateTotalCost(const Episode& episode,
                                                          const ITaskTree& taskTree) const {
    // Takes its item from the first task that has a price. If no task has one, the result has no
    // id, unlike that of CalculateTotalCompletedCost.
    GameItemAmount total;
    for (const StoryTaskData* const task : taskTree.GetTasks())
        if (const auto cost = taskCostCalculator_.TryGetCostFromTask(&episode, *task))
            total = GameItemAmountMerger::Merge(total, *cost);
    return total;
}

GameItemAmount TaskTreeCostCalculator::CalculateTotalCompletedCost(
    const Episode& episode, const ITaskTree& taskTree) const {
    // Starts from the currency, so the result names it even when nothing is completed. Adding bare
    // amounts below relies on every cost being in this currency, as TaskCostCalculator makes it.
    GameItemAmount total{episodeCurrencyGetter_.GetCurrencyFor(episode), 0};
    for (const StoryTaskData* const task : taskTree.GetCompletedTasks())
        if (const auto cost = taskCostCalculator_.TryGetCostFromTask(&episode, *task))
            total.amount += cost->amount;
    return total;
}

TaskPricesRefresher::TaskPricesRefresher(IConfigurationRepository& configuration,
                                         IEpisodeEvents& episodeEvents,
                                         IActiveTaskCollection& activeTasks)
    : updated_(configuration.ConfigurationUpdated.Connect([&episodeEvents, &activeTasks] {
          episodeEvents.EpisodeModelChanged.Raise();
          // Raises the event without touching the list. Its entries hold no prices, so listeners
          // have to ask for the cost again.
          activeTasks.InvokeChanged();
      })) {}
