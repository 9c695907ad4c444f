// Works out how many players are left after each win: from a survival rate for each level, or from
// a list that is made when the sprint starts.
#pragma once
#include "IBattleRoyale.h"

class BattleRoyalePersistedState;
struct EliminationAlgorithmPrecalculatedSettings;
struct FinalPlayersAmountWeight;
struct IRandom;

// Returns at least 1, for the player.
int CalculateSurvivingPlayers(int currentPlayerCount, float survivalRate);

// ---------------------------------------------------------------- the precalculated list
struct LevelWeightsResult {
    std::vector<int> LevelWeights;  // each level's share of the players who drop out
    int TotalWeight = 0;
};
LevelWeightsResult CalculateLevelWeights(const std::vector<BattleRoyaleLevel>& levels,
                                         const EliminationAlgorithmPrecalculatedSettings& settings,
                                         IRandom& random);

// Returns 0 if no amount has a weight above 0.
int CalculateFinalPlayerAmount(const std::vector<FinalPlayersAmountWeight>& amounts,
                               IRandom& random);

// How many players are left after each level. After the last one, it's exactly the final amount.
std::vector<int> CalculatePlayerAmountDistribution(int initialPlayerAmount, int finalPlayerAmount,
                                                   const LevelWeightsResult& weights);

class BattleRoyalePlayerElimination : public IBattleRoyaleEliminationAlgorithm {
public:
    BattleRoyalePlayerElimination(BattleRoyalePersistedState& state,
                                  const IBattleRoyaleUpcomingLevelsRepository& upcomingLevels)
        : state_(state), upcomingLevels_(upcomingLevels) {}

    // Makes the list for a new sprint. It's empty if the settings are unusable.
    void Calculate();
    std::expected<int, std::string> GetPlayerAmountAtProgress(int progress) const override;

private:
    std::vector<int> MakeDistribution() const;

    BattleRoyalePersistedState& state_;
    const IBattleRoyaleUpcomingLevelsRepository& upcomingLevels_;
};
