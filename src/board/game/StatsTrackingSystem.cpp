#include "StatsTrackingSystem.h"

#include "board/model/Pieces.h"

StatsTrackingSystem::StatsTrackingSystem(IGameBoard& gameBoard)
    : pieceCollected_(gameBoard.Pieces().PieceCollectedForGoal.Connect([this](const Piece& piece) {
          AddToStat(StatsCategory::PieceCollected, piece.Definition().id, 1);
      })) {}

int StatsTrackingSystem::GetStat(StatsCategory category, std::string_view statId) const {
    const Stats& stats = GetStatsCategory(category);
    const auto found = stats.find(statId);
    return found == stats.end() ? 0 : found->second;
}

void StatsTrackingSystem::AddToStat(StatsCategory category, std::string_view statId, int amount) {
    categories_[std::size_t(category)][std::string(statId)] += amount;
}
