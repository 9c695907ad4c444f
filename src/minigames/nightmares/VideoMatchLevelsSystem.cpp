#include "VideoMatchLevelsSystem.h"

#include "persistence/settings/IUserSettings.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "persistence/store/LocalStorageJSONObject.h"

VideoMatchLevelsSystem::VideoMatchLevelsSystem(const VideoMatchLevelsSystemServices& s)
    : database(s.assetLoader, s.contentManifestTransition),
      model({s.config, database, s.userSettings, s.mainProgression, s.completedTasks}, events,
            s.sessions),
      downloader({s.assetLoader, s.deviceTier, s.config, database, s.completedTasks,
                  s.mainProgression, s.taskEvents, s.downloadRules, s.contentManifestTransition}),
      assets({downloader, model, database, s.groups, s.groupFactory}, events, s.sessions),
      logger(assets, model, s.mainProgression, s.analytics, events, s.sessions) {
    PlayerPrefsSignedString older("VideoMatchLevel", "VideoMatchLevelJson");
    MigrateOlderState(older, s.userSettings);
}

void MigrateOlderState(ILocalStorageString& slot, IUserSettings& userSettings) {
    if (!slot.Exists()) return;
    const auto older = LocalStorageJSONObject<VideoMatchLevelPersistableState>(slot).Load();
    userSettings.GetSettings<VideoMatchLevelPersistableState>()->MergeFromOther(older, nullptr);
    userSettings.SaveLocalSettings();
    slot.Delete();
}
