// All pieces of a board. They are made, placed and removed here, and the whole board hears of it.
#pragma once
#include "Cells.h"

class Pieces {
public:
    using InitialiseNewPieceHandler = std::function<void(Piece&)>;

    Pieces(const PieceDefinitions& definitions, IGameBoard& board, ::Cells& cells)
        : definitions_(definitions), board_(board), cells_(cells) {}

    Pieces(const Pieces&) = delete;

    // None without an id or a cell; an unknown id fails. The first handler is called before the
    // piece takes its cell, the second after that.
    Piece* CreatePieceAt(std::string_view id, Coord at,
                         const InitialiseNewPieceHandler& customPreCellOccupancyInit = {},
                         const InitialiseNewPieceHandler& customPostCellOccupancyInit = {});

    Piece& InstantiatePiece(std::string_view id);  // on no cell, and nobody hears of it

    // With copies of the piece's states.
    Piece* ClonePieceAt(const Piece* piece, Coord at,
                        const InitialiseNewPieceHandler& customInitialisation = {});

    // Does nothing for a piece that is leaving or has left.
    void Remove(Piece& piece);
    void CollectForGoal(Piece& piece) { PieceCollectedForGoal.Raise(piece); }

    // For pieces that never lie on the board, such as flying rocket heads: they live as long as it.
    template <class T, class... Arguments> T& MakeDetached(Arguments&&... arguments) {
        auto piece = std::make_unique<T>(std::forward<Arguments>(arguments)..., board_, made_++);
        T& made = *piece;
        store_.push_back(std::move(piece));
        return made;
    }

    auto IteratePieces(CellsFilter filter) const {  // in the order of creation
        return Walk(pieces_.data(), pieces_.size(), PiecesOn{cells_, filter}, changes_);
    }

    std::size_t Count() const { return pieces_.size(); }

    bool HasPieceAt(Coord at, BoardLayer layer) const;
    Piece* GetPieceAt(Coord at, BoardLayer layer, CellsFilter filter) const;

    Piece* GetMainPieceAt(Coord at, CellsFilter filter) const {
        return GetPieceAt(at, BoardLayer::Main, filter);
    }

    ::Cells& Cells() const { return cells_; }
    const PieceDefinitions& Definitions() const { return definitions_; }

    Event<Piece&> PieceAdded, PieceRemoved, PieceCollectedForGoal;

private:
    struct PiecesOn {
        const ::Cells& cells;
        CellsFilter filter;

        bool operator()(const Piece& piece) const {
            if (filter == CellsFilter::AllCells) return true;
            const Cell* const cell = piece.Cell();
            return cell && !cells.IsCellDisabled(cell);
        }
    };

    const PieceDefinitions& definitions_;
    IGameBoard& board_;
    ::Cells& cells_;
    std::vector<std::unique_ptr<Piece>> store_;  // only grows, and goes with the board
    std::vector<Piece*> pieces_;                 // those on the board, in the order of creation
    int made_ = 0;
    ChangeCount changes_ = 0;
};
