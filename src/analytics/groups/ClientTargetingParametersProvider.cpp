/*
 * Describes the player to the service as one table of progress, lives, spending and items. The
 * constructor registers the object with the handler, which can then ask for the table. Each call
 * reads the sources again, so the values are current and nothing is stored here. A value that
 * can't be found gets a placeholder, so its key is still there.
 */
#include "ClientTargetingParametersProvider.h"

#include "TimedClientParameters.h"
#include "economy/grants/GameItemId.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/items/InventoryItem.h"
#include "economy/lives/LivesManager.h"
#include "level/metrics/ILevelAttemptsTracker.h"
#include "level/next/ILevelInfoFetcher.h"
#include "story/episodes/model/Episode.h"
#include "story/episodes/model/IEpisodeModel.h"

ClientTargetingParametersProvider::ClientTargetingParametersProvider(
    ITargetingParametersHandler& handler, const IEpisodeModel& episodeModel,
    ILevelInfoFetcher& levelInfoFetcher, const ILevelAttemptsTracker& levelAttemptsTracker,
    const LivesManager& lives, TimedClientParametersTracker& timedParameters,
    const IGameItemAmountGetter& amounts)
    : episodeModel_(episodeModel),
      levelInfoFetcher_(levelInfoFetcher),
      levelAttemptsTracker_(levelAttemptsTracker),
      lives_(lives),
      timedParameters_(timedParameters),
      amounts_(amounts) {
    handler.RegisterTargetingParametersProvider(*this);
}

int ClientTargetingParametersProvider::AmountOf(const char* item) const {
    // An item without a known amount counts as 0, so the service can't tell it from an item that
    // the player has run out of.
    return amounts_.TryGetAmount({"Inventory", item}).value_or(0);
}

Json ClientTargetingParametersProvider::GetAdditionalTargetingParameters() const {
    // Read once, so that the three timed values below belong to the same moment.
    const TimedClientParameters timed = timedParameters_.GetParameters();
    // Can be empty when no level is available; levelNumber is then 0.
    const auto level = levelInfoFetcher_.GetInfoForCurrentAvailableLevel();
    // Can be null; episodeId is then an empty Json value.
    const Episode* const episode = episodeModel_.CurrentEpisode();
    Json parameters = Json::Table({
        {"levelNumber", level ? level->LumoraLevel().LevelNumber() : 0},
        {"levelAttempt", levelAttemptsTracker_.GetAttemptsAtLatestLevel()},
        {"episodeId", episode ? Json(episode->id) : Json()},
        {"lives", lives_.Lives()},
        {"isFirstTimeOutOfLives", lives_.IsFirstTimeOutOfLives()},
        {"coinsSpentPerDay", timed.TotalCoinsSpent},
        {"taskDonePerDay", timed.TotalTasksCompleted},
        {"floorIsLavaFinished", timed.FloorIsLavaFinished},
        {"coin", AmountOf(InventoryItem::Coin)},
        {"star", AmountOf(InventoryItem::StoryCurrency)},
    });
    // Only the first entry names its type, which the others take over, so another booster needs
    // just one more pair. The key is what the service sees: renaming it makes it a different
    // parameter there.
    for (const auto& [key, item] : {
             std::pair{"boosterBomb", InventoryItem::BoosterBomb},
             {"boosterMagic", InventoryItem::BoosterMagic},
             {"boosterShuffle", InventoryItem::BoosterShuffle},
             {"boosterClearSingle", InventoryItem::BoosterClearSingle},
             {"boosterClearHorizontal", InventoryItem::BoosterClearHorizontal},
             {"boosterClearVertical", InventoryItem::BoosterClearVertical},
         })
        parameters.Set(key, AmountOf(item));
    return parameters;
}
