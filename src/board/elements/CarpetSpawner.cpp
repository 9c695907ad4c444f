#include "CarpetSpawner.h"

#include "Carpet.h"
#include "LayerBlocker.h"
#include "board/attacks/Health.h"
#include "board/gravity/IGravitySystem.h"
#include "board/model/Pieces.h"
#include "board/systems/IGameBoard.h"
#include "foundation/fibers/routine.h"

#include <algorithm>

std::string CarpetSpawner::FindMissingRequirement(const PieceDefinition&,
                                                  const PieceDefinitions& all) const {
    if (all.Get(carpetPieceDefinition)) return {};
    return "the piece \"" + carpetPieceDefinition + "\" for its CarpetSpawner";
}

namespace {
class CarpetPlacer {
public:
    CarpetPlacer(const CarpetSpawner& spawner, Pieces& pieces, Coord at)
        : spawner_(spawner),
          pieces_(pieces),
          carpet_(*pieces.Definitions().Get(spawner.carpetPieceDefinition)),
          at_(at),
          spawningOrigin_(CalculateSpawnOrigin()) {}

    void PlaceAll() const {
        for (const Coord offset : spawner_.spawnAtCoords)
            if (const Cell* const cell =
                    pieces_.Cells().Get(at_ + offset, CellsFilter::OnlyEnabledCells))
                PlaceIn(*cell);
    }

private:
    Vector2 CalculateSpawnOrigin() const {
        Vector2 sum;
        for (const Coord offset : spawner_.spawnAtCoords) sum += offset;
        return Vector2(at_) + sum / float(std::max<std::size_t>(spawner_.spawnAtCoords.size(), 1));
    }

    void PlaceIn(const Cell& cell) const {
        if (Piece* const there = cell.GetPiece(carpet_.boardLayer)) {
            if (&there->Definition() == &carpet_) return SetupPiece(*there);
            pieces_.CollectForGoal(*there);
            pieces_.Remove(*there);
        }
        const Piece* const above = cell.GetPiece();
        const auto* const blocker =
            above ? above->Definition().GetComponent<LayerBlocker>() : nullptr;
        if (blocker && blocker->blockLayer == carpet_.boardLayer) return;
        pieces_.CreatePieceAt(carpet_.id, cell.coord, {},
                              [this](Piece& piece) { SetupPiece(piece); });
    }

    void SetupPiece(Piece& piece) const {
        auto* const health = piece.GetState<HealthState>();
        if (health && spawner_.pieceToSpawnHitPoints > 0)
            health->SetHitPoints(spawner_.pieceToSpawnHitPoints);
        if (auto* const state = piece.GetState<CarpetState>()) {
            state->distanceFromSpawnSource = Length(Vector2(piece.Cell()->coord) - spawningOrigin_);
            state->isRuntimeSpawnedCarpet = true;
        }
    }

    const CarpetSpawner& spawner_;
    Pieces& pieces_;
    const PieceDefinition& carpet_;
    const Coord at_;
    const Vector2 spawningOrigin_;  // the centre of the pattern
};

Routine PlaceCarpets(const CarpetSpawner* spawner, Piece* piece) {
    const Cell* const cell = piece->Cell();
    if (!cell) co_return;
    IGameBoard& board = piece->GameBoard();
    if (auto* const gravity = board.GetSystem<IGravitySystem>())
        gravity->BlockCellForSeconds(cell->coord, spawner->blockGravity);
    CarpetPlacer(*spawner, board.Pieces(), cell->coord).PlaceAll();
}
}  // namespace

void CarpetSpawner::PieceInitialized(Piece& piece) const {
    piece.InstallDeathSequence([this](Piece& dying) { return PlaceCarpets(this, &dying); });
}
