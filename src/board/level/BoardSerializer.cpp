#include "BoardSerializer.h"

#include "foundation/log/log.h"

#include <stdexcept>

namespace {
constexpr LogCategory levels{"Levels"};

void SetCell(Cells& cells, const CellData& data) {
    Cell* cell = cells.GetAll(data.pos);
    if (!cell) cell = cells.CreateCell(data.pos);
    if (!cell) return;
    for (const auto& trait : data.traits) cell->Traits().Add(*trait);
}

// A state that belongs to a component which the piece lacks would never be looked at.
void SetStates(Piece& piece, const PieceStates& states) {
    for (const auto& state : states) {
        const int component = state ? PieceComponentRegistry::TryGetComponent(*state) : -1;
        if (!state || (component >= 0 && !piece.Definition().HasComponentWithID(component)))
            continue;
        piece.States().OverwriteState(state->CreateCopy());
    }
}
}  // namespace

void BoardSerializer::SetBoardData(Pieces& pieces, const BoardData& boardData,
                                   const Pieces::InitialiseNewPieceHandler& customInitialization) {
    if (!boardData.cells)
        throw std::runtime_error("Cannot Deserialize Game Board. BoardData invalid");
    pieces.Cells().Resize(boardData.width, boardData.height);
    for (const CellData& cell : *boardData.cells) SetCell(pieces.Cells(), cell);
    if (!boardData.pieces) return;
    for (const PieceData& data : *boardData.pieces) {
        if (!data.id.empty() && !pieces.Definitions().Get(data.id)) {
            Log::Warning(levels, "No piece is called \"{0}\": nothing is put on {1}", data.id,
                         data.pos.ToString());
            continue;
        }
        pieces.CreatePieceAt(data.id, data.pos, [&](Piece& piece) {
            SetStates(piece, data.states);
            if (customInitialization) customInitialization(piece);
        });
    }
}
