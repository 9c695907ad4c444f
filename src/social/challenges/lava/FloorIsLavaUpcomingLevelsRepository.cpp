#include "FloorIsLavaUpcomingLevelsRepository.h"

#include "foundation/records/type_name.h"
#include "level/databases/ILevelAssetDatabase.h"
#include "level/databases/LevelMetaData.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/LevelPlayingContext.h"

// Returns the difficulty in lower case, as LevelPlayingContext does.
static BattleRoyaleLevel MakeBattleRoyaleLevel(const ILevelAssetProxy& level) {
    const LevelMetaData* const known = level.MetaData();
    const LevelDifficulty difficulty = known ? known->difficulty : LevelDifficulty::Normal;
    return {LevelPlayingContext({}, {}, NameOfChoice(difficulty)).Difficulty()};
}

std::vector<BattleRoyaleLevel> FloorIsLavaUpcomingLevelsRepository::GetUpcomingLevels(
    int amount) const {
    const ILevelAssetDatabase& levels = databases_.Get("main");
    std::vector<BattleRoyaleLevel> upcoming;
    for (int i = mainProgression_.GetProgress();
         int(upcoming.size()) < amount && i < levels.NumAvailable(); ++i)
        upcoming.push_back(MakeBattleRoyaleLevel(*levels.Get(i, "")));
    while (int(upcoming.size()) < amount) upcoming.push_back({"normal"});
    return upcoming;
}
