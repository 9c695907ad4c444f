/*
 * Hands out the pieces that a level has lined up, one for each request, to the spawn point in the
 * same row or column. The constructor sorts them by distance, and TrySpawnAt takes the first
 * match. The queue points into the configuration, which must therefore outlive this object.
 */
#include "PreDeterminedSpawns.h"

#include "board/level/SpawningConfiguration.h"
#include "board/matching/RandomMatchColorsAssignmentSystem.h"
#include "board/model/ColorableState.h"
#include "board/systems/IGameBoard.h"

#include <algorithm>

PreDeterminedSpawns::PreDeterminedSpawns(const SpawningConfiguration& configuration,
                                         IGameBoard& gameBoard, Coord spawnDirection)
    : spawnDirection_(spawnDirection),
      colours_(*gameBoard.GetSystem<RandomMatchColorsAssignmentSystem>()),
      pieceMaker_(gameBoard.Pieces()) {
    if (!configuration.preDeterminedPieces) return;
    for (const PieceData& data : *configuration.preDeterminedPieces) queue_.push_back(&data);
    // The key grows along the spawn direction. With (0, -1), pieces at y -1 and -2 get the keys 1
    // and 2, so the one at -1 comes first.
    std::ranges::stable_sort(queue_, {}, [spawnDirection](const PieceData* data) {
        return data->pos.x * spawnDirection.x + data->pos.y * spawnDirection.y;
    });
}

bool PreDeterminedSpawns::TrySpawnAt(const Cell& at, Piece*& piece) {
    const int axis = spawnDirection_.y == 0 ? 1 : 0;  // which row, or which column
    const auto next = std::ranges::find(queue_, at.coord[axis],
                                        [axis](const PieceData* data) { return data->pos[axis]; });
    if (next == queue_.end()) return false;
    const PieceData& data = **next;
    // The entry is used up before the piece is made, so a failed attempt isn't repeated. The
    // reference data stays valid, since the queue holds only pointers.
    queue_.erase(next);
    piece = pieceMaker_.TryMakePieceAt(
        data.id, at, [&](Piece& made) { InitSpawnedPreDeterminedPiece(data, made); });
    return true;
}

void PreDeterminedSpawns::InitSpawnedPreDeterminedPiece(const PieceData& data, Piece& piece) {
    SpawnedPieceMaker::OverwriteStates(piece, data.states);
    // This must follow the overwriting, which may set a colour. Only a piece still without one
    // gets a random colour.
    const auto* const colour = piece.GetState<ColorableState>();
    if (colour && colour->Colors() == MatchColors::None) colours_.AssignRandomColour(piece);
}
