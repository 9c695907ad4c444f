// Counts what happens in a level, for the report at its end.
#pragma once
#include <map>
#include <string>
#include <string_view>

enum class StatsCategory { InGameBoosterUsed, PowerPieceCreated, PieceCollected, Combos, Count };

struct IStatsTrackingSystem {
    using Stats = std::map<std::string, int, std::less<>>;

    virtual ~IStatsTrackingSystem() = default;
    virtual int GetStat(StatsCategory category, std::string_view statId) const = 0;
    virtual void AddToStat(StatsCategory category, std::string_view statId, int amount) = 0;
    virtual const Stats& GetStatsCategory(StatsCategory category) const = 0;
};
