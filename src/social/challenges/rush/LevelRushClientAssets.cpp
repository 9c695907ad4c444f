/*
 * Judges that the art is worth fetching while it is missing and the player is at most 15 levels of
 * progress short of the unlock level.
 */
#include "LevelRushClientAssets.h"

#include "LevelRushData.h"
#include "boot/configuration/IConfigGetter.h"
#include "level/next/IMainProgressionModel.h"

LevelRushClientAssetsLoader::LevelRushClientAssetsLoader(
    const LevelRushClientAssets& assets, IAutomaticAssetBundlesAccessRepository& archives,
    IBackgroundTaskRunner& backgroundTaskRunner, IMainProgressionModel& mainProgression,
    const IConfigGetter<LevelRushConfig>& config, AssetSyncEvents& assetSyncEvents)
    : downloader_(
          assets.identifier,
          [&] {
              constexpr int levelsAhead = 15;
              // If the run unlocks at 39, progress of 24 is enough. Configuration and progress are
              // read at each call.
              return !assets.AreAssetsAvailable() &&
                     mainProgression.GetProgress() >= config.Get()->UnlocksAtLevel - levelsAhead;
          },
          archives, backgroundTaskRunner, mainProgression, assetSyncEvents) {}
