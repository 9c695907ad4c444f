/*
 * Keeps the count through two events of the matching system; without that system nothing is
 * connected and it stays 0.
 */
#include "ClearedClusters.h"

#include "board/game/GameBoard.h"
#include "board/matching/IMatchingSystem.h"

void ClearedClusters::StartCounting(GameBoard& gameBoard) {
    auto* const matching = gameBoard.GetSystem<IMatchingSystem>();
    if (!matching) return;
    clearing_ =
        matching->WillClearCluster.Connect([this](const auto& cells) { count_ += !cells.empty(); });
    // Takes back the 1 that WillClearCluster added for the same cluster.
    merging_ = matching->MergingIntoPowerPiece.Connect([this](const auto&) { --count_; });
}
