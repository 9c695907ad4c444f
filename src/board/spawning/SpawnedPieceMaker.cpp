/*
 * Turns a chosen id into a piece on the board. The id must have a definition, and the cells the
 * piece would cover must exist and be free on its layer. Only then is Pieces asked to create it,
 * so the initialise handler isn't handed on after a failed check.
 */
#include "SpawnedPieceMaker.h"

#include "board/model/StaticMultiCellLayout.h"
#include "foundation/collections/contains.h"
#include "foundation/log/log.h"

#include <algorithm>

namespace {
constexpr LogCategory spawning{"Spawning"};

// A piece without a layout needs only its own cell. With one, each offset is tested from that
// cell, and pieces on other layers don't count as obstacles.
bool HasRoomAt(const Cell& at, const PieceDefinition& definition, const Cells& cells) {
    const auto* const shape = definition.GetComponent<StaticMultiCellLayout>();
    const auto isFree = [&](Coord offset) {
        const Cell* const cell = cells.GetAll(at.coord + offset);
        return cell && !cell->HasPieceInLayer(definition.boardLayer);
    };
    return shape ? std::ranges::all_of(shape->coords, isFree) : isFree(Coord::Zero);
}
}  // namespace

Piece* SpawnedPieceMaker::TryMakePieceAt(const std::string& id, const Cell& at,
                                         const Pieces::InitialiseNewPieceHandler& initialise) {
    const PieceDefinition* const definition = pieces_.Definitions().Get(id);
    if (definition && HasRoomAt(at, *definition, pieces_.Cells()))
        return pieces_.CreatePieceAt(id, at.coord, {}, initialise);
    // The id alone is remembered, so a later failure of the same id stays silent even at another
    // cell or for the other reason.
    if (!Contains(reportedIds_, id)) {
        reportedIds_.push_back(id);
        Log::Warning(spawning, "Can't spawn the piece \"{0}\" at {1}: {2}", id, at.coord.ToString(),
                     definition ? "something is in its way" : "there is no such piece");
    }
    return nullptr;
}

void SpawnedPieceMaker::OverwriteStates(Piece& piece, const PieceStates& states) {
    // The spawner keeps its own states for its next pieces, so each piece gets copies.
    for (const auto& state : states) piece.States().OverwriteState(state->CreateCopy());
}
