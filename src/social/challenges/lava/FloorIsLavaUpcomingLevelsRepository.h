// How hard the levels are that a new sprint leads through.
#pragma once
#include "social/challenges/elimination/IBattleRoyale.h"

struct ILevelAssetDatabaseGetter;
struct IMainProgressionModel;

class FloorIsLavaUpcomingLevelsRepository : public IBattleRoyaleUpcomingLevelsRepository {
public:
    FloorIsLavaUpcomingLevelsRepository(const IMainProgressionModel& mainProgression,
                                        ILevelAssetDatabaseGetter& databases)
        : mainProgression_(mainProgression), databases_(databases) {}
    // Behind the last level all are normal ones.
    std::vector<BattleRoyaleLevel> GetUpcomingLevels(int amount) const override;

private:
    const IMainProgressionModel& mainProgression_;
    ILevelAssetDatabaseGetter& databases_;
};
