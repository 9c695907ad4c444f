#include "EliminationAlgorithms.h"

#include "BattleRoyaleState.h"
#include "foundation/random/random.h"

#include <algorithm>
#include <cmath>

int CalculateSurvivingPlayers(int currentPlayerCount, float survivalRate) {
    const float left = float(currentPlayerCount) * survivalRate;
    constexpr float fitsNoLonger = 2147483648.0f;
    return left >= 2 && left < fitsNoLonger ? int(left) : 1;
}

// ---------------------------------------------------------------- the precalculated list
static int PickLevelWeight(const BattleRoyaleLevel& level,
                           const EliminationAlgorithmPrecalculatedSettings& settings,
                           IRandom& random) {
    const auto& weights = settings.LevelTypeEliminationWeights;
    const auto found =
        std::ranges::find(weights, level.Type, &LevelTypeEliminationWeights::LevelType);
    if (found == weights.end()) return 1;
    return random.Range(found->WeightRange.MinWeight, found->WeightRange.MaxWeight);
}

LevelWeightsResult CalculateLevelWeights(const std::vector<BattleRoyaleLevel>& levels,
                                         const EliminationAlgorithmPrecalculatedSettings& settings,
                                         IRandom& random) {
    const auto& multipliers = settings.ProgressEliminationWeightMultipliers.WeightMultipliers;
    LevelWeightsResult result;
    for (std::size_t i = 0; i < levels.size(); ++i) {
        const int weight = (i < multipliers.size() ? multipliers[i] : 1) *
                           PickLevelWeight(levels[i], settings, random);
        result.LevelWeights.push_back(weight);
        result.TotalWeight += weight;
    }
    return result;
}

int CalculateFinalPlayerAmount(const std::vector<FinalPlayersAmountWeight>& amounts,
                               IRandom& random) {
    int tickets = 0;
    for (const FinalPlayersAmountWeight& one : amounts) tickets += std::max(0, one.Weight);
    if (tickets < 1) return 0;
    int drawn = random.Range(0, tickets);
    for (const FinalPlayersAmountWeight& one : amounts)
        if ((drawn -= std::max(0, one.Weight)) < 0) return std::max(1, one.AmountOfPlayers);
    return 0;
}

// Calculates in single precision, and rounds halves to the even number.
std::vector<int> CalculatePlayerAmountDistribution(int initialPlayerAmount, int finalPlayerAmount,
                                                   const LevelWeightsResult& weights) {
    const auto change = float(finalPlayerAmount - initialPlayerAmount);
    std::vector<int> left;
    int count = initialPlayerAmount;
    for (const int weight : weights.LevelWeights) {
        const float step = float(weight) / float(weights.TotalWeight) * change;
        count += int(std::nearbyint(double(step)));
        left.push_back(count);
    }
    if (!left.empty()) left.back() = finalPlayerAmount;
    return left;
}

std::vector<int> BattleRoyalePlayerElimination::MakeDistribution() const {
    const BattleRoyaleMetaData metaData = state_.GetMetaData();
    const auto& settings = metaData.EliminationAlgorithmPrecalculatedSettings;
    VellumRandom random;
    const auto levels = upcomingLevels_.GetUpcomingLevels(metaData.ProgressRequiredForCompletion);
    const LevelWeightsResult weights = CalculateLevelWeights(levels, settings, random);
    const int finalAmount = CalculateFinalPlayerAmount(settings.FinalPlayersAmounts, random);
    if (weights.TotalWeight < 1 || finalAmount < 1) return {};
    return CalculatePlayerAmountDistribution(metaData.StartingNumberOfPlayers, finalAmount,
                                             weights);
}

void BattleRoyalePlayerElimination::Calculate() {
    state_.Set([left = MakeDistribution()](auto& run) { run.PlayerAmountToProgressMap = left; });
}

std::expected<int, std::string> BattleRoyalePlayerElimination::GetPlayerAmountAtProgress(
    int progress) const {
    const std::vector<int> left = state_.Data().PlayerAmountToProgressMap;
    if (left.empty())
        return std::unexpected("The numbers of remaining players haven't been calculated");
    const auto at = std::size_t(std::max(0, progress));
    return at < left.size() ? left[at] : left.back();
}
