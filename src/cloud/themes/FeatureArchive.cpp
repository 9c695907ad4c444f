#include "FeatureArchive.h"

#include "level/next/IMainProgressionModel.h"

FeatureArchiveLoader::FeatureArchiveLoader(const FeatureArchive& archive,
                                           IAutomaticAssetBundlesAccessRepository& archives,
                                           IBackgroundTaskRunner& backgroundTaskRunner,
                                           IMainProgressionModel& mainProgression,
                                           AssetSyncEvents& assetSyncEvents,
                                           std::function<int()> unlocksAtLevel)
    : downloader_(
          archive.identifier,
          [&archive, &mainProgression, unlocksAtLevel = std::move(unlocksAtLevel)] {
              // More than in LevelRushPreviewQuery, because the preview already needs the art.
              constexpr int levelsAhead = 15;
              return !archive.IsAvailable() &&
                     mainProgression.GetProgress() >= unlocksAtLevel() - levelsAhead;
          },
          archives, backgroundTaskRunner, mainProgression, assetSyncEvents) {}
