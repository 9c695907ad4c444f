/*
 * Prices tasks one by one or for a whole tree, and passes on the news when a new configuration may
 * have changed the prices. The tree calculator works through the interface of the task calculator
 * and doesn't deal with tiers itself. Both hold only references, so their services must outlive
 * them.
 */
#pragma once
#include "ITaskCosts.h"
#include "foundation/events/event.h"

struct IActiveTaskCollection;
struct IConfigurationRepository;
struct IEpisodeCurrencyGetter;
struct IEpisodeEvents;
struct IEpisodeTierGetter;
struct IEpisodeTierTaskCostGetter;

// Useful for summing when the item isn't known in advance. CalculateTotalCost merges each price
// into a total that starts without an item.
struct GameItemAmountMerger {
    // Adds two amounts of the same item, and throws if the items differ. Ignores an amount without
    // an id.
    static GameItemAmount Merge(const GameItemAmount& a, const GameItemAmount& b);
};

// Needs two services for the amount: one gives the episode's tier, and the other turns that tier
// and the task's own into a number.
class TaskCostCalculator final : public ITaskCostCalculator {
public:
    TaskCostCalculator(const IEpisodeCurrencyGetter& episodeCurrencyGetter,
                       const IEpisodeTierTaskCostGetter& episodeTierTaskCostGetter,
                       IEpisodeTierGetter& episodeTierGetter)
        : episodeCurrencyGetter_(episodeCurrencyGetter),
          episodeTierTaskCostGetter_(episodeTierTaskCostGetter),
          episodeTierGetter_(episodeTierGetter) {}
    std::optional<GameItemAmount> TryGetCostFromTask(const Episode* episode,
                                                     const StoryTaskData& task) const override;

private:
    const IEpisodeCurrencyGetter& episodeCurrencyGetter_;
    const IEpisodeTierTaskCostGetter& episodeTierTaskCostGetter_;
    // Not const, unlike the other two. The const method can still use it, because const doesn't
    // reach through a reference member.
    IEpisodeTierGetter& episodeTierGetter_;
};

class TaskTreeCostCalculator final : public ITaskTreeCostCalculator {
public:
    TaskTreeCostCalculator(const ITaskCostCalculator& taskCostCalculator,
                           const IEpisodeCurrencyGetter& episodeCurrencyGetter)
        : taskCostCalculator_(taskCostCalculator), episodeCurrencyGetter_(episodeCurrencyGetter) {}
    GameItemAmount CalculateTotalCost(const Episode& episode,
                                      const ITaskTree& taskTree) const override;
    GameItemAmount CalculateTotalCompletedCost(const Episode& episode,
                                               const ITaskTree& taskTree) const override;

private:
    const ITaskCostCalculator& taskCostCalculator_;
    // Used only for the completed total. The full total takes the currency from the prices that it
    // adds.
    const IEpisodeCurrencyGetter& episodeCurrencyGetter_;
};

// Updates prices when a new configuration arrives. Lists that are already open keep theirs.
class TaskPricesRefresher {
public:
    TaskPricesRefresher(IConfigurationRepository& configuration, IEpisodeEvents& episodeEvents,
                        IActiveTaskCollection& activeTasks);

private:
    // Keeps the subscription as a member. Its handler uses the services directly and never this
    // object.
    const Connection updated_;
};
