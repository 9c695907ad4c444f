#include "LumoraEocTournamentActivation.h"

#include "boot/configuration/IConfigGetter.h"
#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "level/next/IMainProgressionModel.h"
#include "story/episodes/IEndOfStory.h"
#include "story/episodes/model/EpisodeModel.h"

namespace tournaments {
// ---------------------------------------------------------------- art
LumoraEocTournamentAssetLoader::LumoraEocTournamentAssetLoader(
    const FeatureAssetsServices& services, IAutomaticAssetBundlesAccessRepository& archives,
    IBackgroundTaskRunner& backgroundTaskRunner, IMainProgressionModel& mainProgression,
    const LumoraEocConfig& config, AssetSyncEvents& assetSyncEvents)
    : FeatureArchive(services, LumoraEocTournamentFeatureHandler::featureName),
      downloader_(
          identifier,
          [this, &mainProgression, &config] {
              return !IsAvailable() &&
                     mainProgression.GetProgress() >= config.Get()->AssetBundlesDownloadStartLevel;
          },
          archives, backgroundTaskRunner, mainProgression, assetSyncEvents) {}

// ---------------------------------------------------------------- availability
bool EndOfContentQuery::UserIsAtEndOfContent() const {
    return storyDownloaded_.IsAllStoryDownloaded() && storyCurrency_.HasEnoughStoryCurrency();
}

LumoraEocTournamentActivation::LumoraEocTournamentActivation(
    IFeatureManager& manager, LumoraEocTournamentFeatureHandler& handler, IUserSettings& settings,
    const LumoraEocConfig& config, const IEndOfContentQuery& query, IInventoryService& inventory,
    const LumoraEocTournamentAssetLoader& assets)
    : AttemptsTournamentActivation(manager, handler, settings),
      handler_(handler),
      config_(config),
      query_(query),
      assets_(assets),
      inventoryChanged_(inventory.InventoryChanged.Connect([this](const ItemChangeInfo& changed) {
          isDirty_ |= changed.item == InventoryItem::StoryCurrency;
      })) {
    manager.RegisterFeatureHandler(handler);
}

bool LumoraEocTournamentActivation::FeatureEnabled() const { return config_.Get()->FeatureEnabled; }

bool LumoraEocTournamentActivation::ShouldActivateFeatureInternal(
    const AttemptsTournamentMetaData& metaData) const {
    return std::exchange(isDirty_, false) && query_.UserIsAtEndOfContent() &&
           HasEnoughTimeLeft(metaData) && assets_.IsAvailable();
}

bool LumoraEocTournamentActivation::HasEnoughTimeLeft(
    const AttemptsTournamentMetaData& metaData) const {
    constexpr std::int64_t hour = 3600;
    const auto available = featureManager.GetAvailableFeature(handler_);
    return available && available->CorrectedEndUnixTime() - featureManager.ServerTime() >=
                            metaData.MinimumHoursRemainingToActivate * hour;
}
}  // namespace tournaments
