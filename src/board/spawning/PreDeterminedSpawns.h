// Pieces that a level has queued outside the board, beyond its spawn points.
#pragma once
#include "ISpawningRules.h"
#include "SpawnedPieceMaker.h"

class IGameBoard;
class RandomMatchColorsAssignmentSystem;
struct SpawningConfiguration;

class PreDeterminedSpawns final : public ISpawningRules {
public:
    // The queues lead away from the board in this direction.
    PreDeterminedSpawns(const SpawningConfiguration& configuration, IGameBoard& gameBoard,
                        Coord spawnDirection);

    bool TrySpawnAt(const Cell& at, Piece*& piece) override;

private:
    void InitSpawnedPreDeterminedPiece(const PieceData& data, Piece& piece);

    const Coord spawnDirection_;
    RandomMatchColorsAssignmentSystem& colours_;
    SpawnedPieceMaker pieceMaker_;
    std::vector<const PieceData*> queue_;  // of all columns or rows, nearest to the board first
};
