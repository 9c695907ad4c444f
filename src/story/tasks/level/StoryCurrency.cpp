/*
 * Adds up the cost of all task trees, compares what is left to pay with the inventory, and updates
 * the next level when the answer flips. The sums are made anew on each request, so they follow the
 * current progress. The watcher asks for them only after a relevant event.
 */
#include "StoryCurrency.h"

#include "economy/items/InventoryItem.h"
#include "level/next/ILevelInfoFetcher.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/EpisodeFlows.h"
#include "story/episodes/model/IEpisodeDatabase.h"
#include "story/episodes/model/IEpisodeModel.h"
#include "story/episodes/model/IEpisodeProgressionModel.h"
#include "story/tasks/model/ITaskCosts.h"

std::shared_ptr<const IGameItemAmountBag> TotalStoryCurrencyCostCalculator::CalculateTotalCost()
    const {
    const auto bag = std::make_shared<GameItemAmountBag>();
    for (const auto& [episode, tree] : episodeTaskTreeIterator_.TaskTrees())
        bag->Add(taskTreeCostCalculator_.CalculateTotalCost(*episode, *tree));
    return bag;
}

std::shared_ptr<const IGameItemAmountBag>
TotalStoryCurrencyCostCalculator::CalculateTotalCompletedCost() const {
    const auto progression = episodeProgressionModel_.GetProgression();
    const auto bag = std::make_shared<GameItemAmountBag>();
    for (const auto& [episode, tree] : episodeTaskTreeIterator_.TaskTrees())
        bag->Add(progression->IsEpisodeCompleted(episode->id)
                     ? taskTreeCostCalculator_.CalculateTotalCost(*episode, *tree)
                     : taskTreeCostCalculator_.CalculateTotalCompletedCost(*episode, *tree));
    return bag;
}

bool EnoughStoryCurrencyReader::HasEnoughStoryCurrency() const {
    // Must come before the sums: with no episodes to add up, nothing would be left to pay and any
    // amount would look like enough.
    if (!episodeDatabaseManager_.IsValid()) return false;
    GameItemId currency;
    FromText(InventoryItem::StoryCurrency, currency);
    // With a total of 100 and 60 completed, 40 are left, so holding 40 is enough. When everything
    // is completed, 0 is enough.
    const int left = totalCosts_.CalculateTotalCost()->FindAmountOf(currency) -
                     totalCosts_.CalculateTotalCompletedCost()->FindAmountOf(currency);
    return inventory_.GetAmount(currency.item) >= left;
}

// Nothing is compared here. The remembered answer starts as false, so the first event that finds
// enough currency updates the next level.
StoryCurrencyWatcher::StoryCurrencyWatcher(IInventoryService& inventory, IEpisodeModel& episodes,
                                           const IEnoughStoryCurrencyReader& reader,
                                           IAvailableLevelPlayingContext& nextLevel)
    : reader_(reader),
      nextLevel_(nextLevel),
      inventoryChanged_(inventory.InventoryChanged.Connect([this](const ItemChangeInfo& change) {
          // Other items can't change the answer, and each comparison goes through the task trees
          // twice.
          if (change.item == InventoryItem::StoryCurrency) Compare();
      })),
      storyChanged_(episodes.CurrentEpisodeChanged.Connect([this] { Compare(); })) {}

void StoryCurrencyWatcher::Compare() {
    const bool hasEnough = reader_.HasEnoughStoryCurrency();
    // The new answer is stored before the update, so a nested call would compare with the current
    // state. A change from false to true updates the level, but true followed by true doesn't.
    if (std::exchange(hadEnoughCurrency_, hasEnough) != hasEnough) nextLevel_.UpdateContext();
}
