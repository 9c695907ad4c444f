// All pieces of a board. Creates, places and removes them, and raises events for it.
#pragma once
#include "Cells.h"

class Pieces {
public:
    using InitialiseNewPieceHandler = std::function<void(Piece&)>;

    Pieces(const PieceDefinitions& definitions, IGameBoard& board, ::Cells& cells)
        : definitions_(definitions), board_(board), cells_(cells) {}

    Pieces(const Pieces&) = delete;

    // Returns null if the id is empty or there is no cell. Throws if the id is unknown. The first
    // handler is called before the piece is placed in its cell, the second one afterwards.
    Piece* CreatePieceAt(std::string_view id, Coord at,
                         const InitialiseNewPieceHandler& customPreCellOccupancyInit = {},
                         const InitialiseNewPieceHandler& customPostCellOccupancyInit = {});

    Piece& InstantiatePiece(std::string_view id);  // in no cell, and without raising an event

    // Also copies the piece's states.
    Piece* ClonePieceAt(const Piece* piece, Coord at,
                        const InitialiseNewPieceHandler& customInitialisation = {});

    // Does nothing if the piece is being removed or has been removed.
    void Remove(Piece& piece);
    void CollectForGoal(Piece& piece) { PieceCollectedForGoal.Raise(piece); }

    // For pieces that are never on the board, such as flying rocket heads. They exist as long as
    // the board does.
    template <class T, class... Arguments> T& MakeDetached(Arguments&&... arguments) {
        auto piece =
            std::make_unique<T>(std::forward<Arguments>(arguments)..., board_, createdCount_++);
        T& made = *piece;
        store_.push_back(std::move(piece));
        return made;
    }

    auto IteratePieces(CellsFilter filter) const {  // in the order in which they were added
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
    std::vector<std::unique_ptr<Piece>> store_;  // only grows; pieces exist as long as the board
    std::vector<Piece*> pieces_;                 // those on the board, oldest first
    int createdCount_ = 0;
    ChangeCount changes_ = 0;
};
