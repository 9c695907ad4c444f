// How many players are left after each won level: by a rate for each of them, or by a list that is
// made when the sprint begins.
#pragma once
#include "IBattleRoyale.h"

class BattleRoyalePersistedState;
struct EliminationAlgorithmPrecalculatedSettings;
struct FinalPlayersAmountWeight;
struct IRandom;

// At least the player.
int CalculateSurvivingPlayers(int currentPlayerCount, float survivalRate);

// ---------------------------------------------------------------- the list
struct LevelWeightsResult {
    std::vector<int> LevelWeights;  // how much of the field each level takes
    int TotalWeight = 0;
};
LevelWeightsResult CalculateLevelWeights(const std::vector<BattleRoyaleLevel>& levels,
                                         const EliminationAlgorithmPrecalculatedSettings& settings,
                                         IRandom& random);

// 0: the table has none.
int CalculateFinalPlayerAmount(const std::vector<FinalPlayersAmountWeight>& amounts,
                               IRandom& random);

// Who is left after each level; after the last one exactly the final amount.
std::vector<int> CalculatePlayerAmountDistribution(int initialPlayerAmount, int finalPlayerAmount,
                                                   const LevelWeightsResult& weights);

class BattleRoyalePlayerElimination : public IBattleRoyaleEliminationAlgorithm {
public:
    BattleRoyalePlayerElimination(BattleRoyalePersistedState& state,
                                  const IBattleRoyaleUpcomingLevelsRepository& upcomingLevels)
        : state_(state), upcomingLevels_(upcomingLevels) {}

    // For a new sprint. Tables that can't be used give no list.
    void Calculate();
    std::expected<int, std::string> GetPlayerAmountAtProgress(int progress) const override;

private:
    std::vector<int> MakeDistribution() const;

    BattleRoyalePersistedState& state_;
    const IBattleRoyaleUpcomingLevelsRepository& upcomingLevels_;
};
