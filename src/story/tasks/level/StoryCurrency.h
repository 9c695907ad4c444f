// Calculates what the whole story costs, and whether the player has enough stars for the rest of
// it. The kind of the next level depends on that.
#pragma once
#include "economy/items/IInventoryService.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "story/episodes/IEndOfStory.h"

#include <memory>

struct IAvailableLevelPlayingContext;
struct IEpisodeDatabaseManager;
struct IEpisodeModel;
struct IEpisodeProgressionModel;
struct IEpisodeTaskTreeIterator;
struct ITaskTreeCostCalculator;

struct ITotalStoryCurrencyCostCalculator {
    virtual ~ITotalStoryCurrencyCostCalculator() = default;
    virtual std::shared_ptr<const IGameItemAmountBag> CalculateTotalCost() const = 0;
    // Completed episodes count in full, even if newer content has added tasks to them.
    virtual std::shared_ptr<const IGameItemAmountBag> CalculateTotalCompletedCost() const = 0;
};

class TotalStoryCurrencyCostCalculator final : public ITotalStoryCurrencyCostCalculator {
public:
    TotalStoryCurrencyCostCalculator(IEpisodeTaskTreeIterator& episodeTaskTreeIterator,
                                     ITaskTreeCostCalculator& taskTreeCostCalculator,
                                     const IEpisodeProgressionModel& episodeProgressionModel)
        : episodeTaskTreeIterator_(episodeTaskTreeIterator),
          taskTreeCostCalculator_(taskTreeCostCalculator),
          episodeProgressionModel_(episodeProgressionModel) {}
    std::shared_ptr<const IGameItemAmountBag> CalculateTotalCost() const override;
    std::shared_ptr<const IGameItemAmountBag> CalculateTotalCompletedCost() const override;

private:
    IEpisodeTaskTreeIterator& episodeTaskTreeIterator_;
    ITaskTreeCostCalculator& taskTreeCostCalculator_;
    const IEpisodeProgressionModel& episodeProgressionModel_;
};

class EnoughStoryCurrencyReader final : public IEnoughStoryCurrencyReader {
public:
    EnoughStoryCurrencyReader(const IInventoryService& inventory,
                              ITotalStoryCurrencyCostCalculator& totalStoryCurrencyCostCalculator,
                              const IEpisodeDatabaseManager& episodeDatabaseManager)
        : inventory_(inventory),
          totalCosts_(totalStoryCurrencyCostCalculator),
          episodeDatabaseManager_(episodeDatabaseManager) {}
    bool HasEnoughStoryCurrency() const override;

private:
    const IInventoryService& inventory_;
    ITotalStoryCurrencyCostCalculator& totalCosts_;
    const IEpisodeDatabaseManager& episodeDatabaseManager_;
};

// Updates the next level when the player has got enough stars for the rest of the story, or no
// longer has enough. Checks this when the number of stars or the current episode changes.
class StoryCurrencyWatcher {
public:
    StoryCurrencyWatcher(IInventoryService& inventory, IEpisodeModel& episodes,
                         const IEnoughStoryCurrencyReader& reader,
                         IAvailableLevelPlayingContext& nextLevel);

private:
    void Compare();

    const IEnoughStoryCurrencyReader& reader_;
    IAvailableLevelPlayingContext& nextLevel_;
    bool hadEnoughCurrency_ = false;
    const Connection inventoryChanged_, storyChanged_;
};
