#include "PreGameBoosters.h"

#include "BoosterMapping.h"
#include "foundation/log/log.h"

static constexpr LogCategory preGameBoosters{"Boosters"};

std::vector<IBoosterDefinition*> PreGameBoosters(const IBoosterModel& boosters) {
    std::vector<IBoosterDefinition*> offered;
    for (const auto& booster : boosters.Boosters()) {
        const BoosterMetaData& data = booster->MetaData();
        if (!data.preGame) continue;
        if (BoosterMapping::GetPieceIdFromItem(data.id).empty())
            Log::Warning(preGameBoosters, "Boards can't place the booster \"{0}\"", data.id);
        else
            offered.push_back(booster.get());
    }
    return offered;
}

bool IsLockedAt(const IBoosterDefinition& booster, int levelNumber) {
    return levelNumber - 1 < booster.MetaData().unlockAtLevelIndex;
}
