#include "BoostersUnlockedRewarded.h"

#include "economy/items/CommonPresents.h"
#include "economy/items/IInventoryService.h"
#include "level/next/PassedLevels.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/ILevelSessionEvents.h"
#include "level/start/IBoosterModel.h"

#include <algorithm>

BoostersUnlockedRewarded::BoostersUnlockedRewarded(ILevelSessionEvents& events,
                                                   IBoosterModel& boosters,
                                                   IInventoryService& inventory,
                                                   IUserSettings& userSettings,
                                                   const IMainProgressionModel& mainProgression)
    : boosters_(boosters),
      inventory_(inventory),
      userSettings_(userSettings),
      mainProgression_(mainProgression),
      finalResult_(events.FinalResult.Connect(
          [this](const ILevelSessionData& session) { Reward(session); })) {}

void BoostersUnlockedRewarded::Reward(const ILevelSessionData& session) {
    const auto* const info = session.GetCustomData<ILevelInfo>();
    if (!session.CompletedLevel() || !info || WasWonElsewhere(*info, mainProgression_)) return;
    // Repeated levels keep their index, and dreams have index 0. Players would therefore get a
    // booster again and again if it's unlocked in level 1 or 2, or after the LoopingIndex in
    // LevelAssetDatabaseLoopingIndexConfig.json.
    const int wonIndex = info->LumoraLevel().LevelIndex();
    for (const auto& booster : boosters_.Boosters()) {
        const BoosterMetaData& data = booster->MetaData();
        const int rewardedIndex = std::max(data.unlockAtLevelIndex - 1, 0);
        if (rewardedIndex != wonIndex || data.unlockedReward < 1) continue;
        inventory_.Add(data.id, data.unlockedReward, "UlockedReward");
        Inventory::NoteCommonPresent(userSettings_, "first " + data.id,
                                     {{data.id, data.unlockedReward}});
    }
}
