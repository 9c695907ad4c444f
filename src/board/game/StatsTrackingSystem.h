// Counts what happens in a level: boosters, power pieces, collected pieces, combos.
#pragma once
#include "board/systems/IGameBoard.h"
#include "board/systems/IStatsTrackingSystem.h"

#include <array>

class StatsTrackingSystem final : public ISystem, public IStatsTrackingSystem {
public:
    explicit StatsTrackingSystem(IGameBoard& gameBoard);

    void Start() override { Reset(); }
    void Reset() { categories_ = {}; }

    int GetStat(StatsCategory category, std::string_view statId) const override;
    void AddToStat(StatsCategory category, std::string_view statId, int amount) override;

    const Stats& GetStatsCategory(StatsCategory category) const override {
        return categories_[std::size_t(category)];
    }

private:
    std::array<Stats, std::size_t(StatsCategory::Count)> categories_;
    Connection pieceCollected_;
};
