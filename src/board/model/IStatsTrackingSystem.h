// Counts what happens in a level.
#pragma once
#include <string_view>

enum class StatsCategory { InGameBoosterUsed, PowerPieceCreated, PieceCollected, Combos };

struct IStatsTrackingSystem {
    virtual ~IStatsTrackingSystem() = default;
    virtual void AddToStat(StatsCategory category, std::string_view statId, int amount) = 0;
};
