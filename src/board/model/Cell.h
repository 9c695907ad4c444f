// One cell of the grid, with a place for a piece on each layer.
#pragma once
#include "CellTraits.h"
#include "Piece.h"
#include "Walk.h"

class Cells;

enum class CellsFilter { OnlyEnabledCells, AllCells };

// A cell's existing neighbours, in this order: left, up, right, down.
struct NeighborCells {
    Cell* cells[4];
    int count = 0;
    Cell* const* begin() const { return cells; }
    Cell* const* end() const { return cells + count; }
};

class Cell {
public:
    Cell(const Cells& grid, Coord at) : coord(at), cells_(grid) {}
    Cell(const Cell&) = delete;

    const Coord coord;
    CellTraitsCollection& Traits() { return traits_; }
    const CellTraitsCollection& Traits() const { return traits_; }

    // For implementations of ICellOccupancy. Other code calls Piece::SetCell.
    void Attach(Piece& piece);
    void Detach(Piece& piece);  // does nothing if another piece is there
    void FailIfOccupied(const Piece& by) const;

    Piece* GetPiece(BoardLayer layer = BoardLayer::Main) const { return pieces_[int(layer)]; }
    Piece* GetTopPiece() const;
    bool HasPieceInLayer(BoardLayer layer) const { return GetPiece(layer); }
    bool HasPieceInMainLayer() const { return GetPiece(); }
    bool HasPieceAboveLayer(BoardLayer layer) const;
    bool HasPieceAboveMainLayer() const { return HasPieceAboveLayer(BoardLayer::Main); }

    auto IteratePieces() const {  // from the lowest layer up
        return Walk(pieces_, boardLayerCount, [](Piece&) { return true; });
    }

    template <class T> bool HasComponentInAnyLayer() const {
        return HasComponentWithIdInAnyLayer(ClassNumber<T>());
    }

    template <class T> bool HasComponentInAnyLayerImplementing() const {
        for (Piece* piece : pieces_)
            if (piece && piece->Definition().FindComponentImplementing<T>()) return true;
        return false;
    }

    bool HasComponentWithIdInAnyLayer(int classNumber) const {
        for (Piece* piece : pieces_)
            if (piece && piece->Definition().HasComponentWithID(classNumber)) return true;
        return false;
    }

    bool IsDisabled() const;
    Cell* GetNeighbor(Coord offset, CellsFilter filter) const;
    NeighborCells GetNeighbors(CellsFilter filter) const;

private:
    const Cells& cells_;
    CellTraitsCollection traits_;
    Piece* pieces_[boardLayerCount] = {};
};
