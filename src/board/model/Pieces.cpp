#include "Pieces.h"

#include <algorithm>
#include <stdexcept>

Piece* Pieces::CreatePieceAt(std::string_view id, Coord at,
                             const InitialiseNewPieceHandler& customPreCellOccupancyInit,
                             const InitialiseNewPieceHandler& customPostCellOccupancyInit) {
    Cell* const cell = cells_.GetAll(at);
    if (id.empty() || !cell) return nullptr;
    Piece& piece = InstantiatePiece(id);
    if (customPreCellOccupancyInit) customPreCellOccupancyInit(piece);
    piece.InitializeCellOccupancy();
    piece.SetCell(cell);
    if (customPostCellOccupancyInit) customPostCellOccupancyInit(piece);
    pieces_.push_back(&piece);
    ++changes_;
    PieceAdded.Raise(piece);
    return &piece;
}

Piece& Pieces::InstantiatePiece(std::string_view id) {
    const PieceDefinition* const definition = definitions_.Get(id);
    if (!definition)
        throw std::logic_error("Cannot InstantiatePiece No piece definition for " +
                               std::string(id));
    return *store_.emplace_back(std::make_unique<Piece>(*definition, board_, createdCount_++));
}

Piece* Pieces::ClonePieceAt(const Piece* piece, Coord at,
                            const InitialiseNewPieceHandler& customInitialisation) {
    if (!piece) return nullptr;
    return CreatePieceAt(piece->Definition().id, at, [&](Piece& clone) {
        for (const auto& state : piece->States().IterateStates())
            clone.States().OverwriteState(state->CreateCopy());
        if (customInitialisation) customInitialisation(clone);
    });
}

void Pieces::Remove(Piece& piece) {
    if (std::exchange(piece.isRemoved_, true)) return;
    PieceRemoved.Raise(piece);
    piece.Removed.Raise();
    piece.SetCell(nullptr);
    std::erase(pieces_, &piece);
    ++changes_;
}

bool Pieces::HasPieceAt(Coord at, BoardLayer layer) const {
    return GetPieceAt(at, layer, CellsFilter::AllCells);
}

Piece* Pieces::GetPieceAt(Coord at, BoardLayer layer, CellsFilter filter) const {
    const Cell* const cell = cells_.Get(at, filter);
    return cell ? cell->GetPiece(layer) : nullptr;
}
