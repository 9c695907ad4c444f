// Looks up how hard the levels of a new sprint will be.
#pragma once
#include "social/challenges/elimination/IBattleRoyale.h"

struct ILevelAssetDatabaseGetter;
struct IMainProgressionModel;

class FloorIsLavaUpcomingLevelsRepository : public IBattleRoyaleUpcomingLevelsRepository {
public:
    FloorIsLavaUpcomingLevelsRepository(const IMainProgressionModel& mainProgression,
                                        ILevelAssetDatabaseGetter& databases)
        : mainProgression_(mainProgression), databases_(databases) {}
    // Levels after the last one count as normal.
    std::vector<BattleRoyaleLevel> GetUpcomingLevels(int amount) const override;

private:
    const IMainProgressionModel& mainProgression_;
    ILevelAssetDatabaseGetter& databases_;
};
