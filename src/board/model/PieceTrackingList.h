// Lists and counts of the pieces on the board, always up to date.
#pragma once
#include "MatchColors.h"
#include "Pieces.h"

// Lists the pieces that match the predicate. Each piece is only checked once: when it's added to
// the board, or when the list is created.
class PieceTrackingList {
public:
    using Predicate = std::function<bool(const Piece&)>;

    PieceTrackingList(Pieces& pieces, Predicate predicate);
    static std::vector<Piece*> Find(const Pieces& pieces, const Predicate& predicate);

    std::size_t Count() const { return list_.size(); }
    auto begin() const { return list_.begin(); }
    auto end() const { return list_.end(); }

    Event<Piece&> Added, Removed;

private:
    std::vector<Piece*> list_;
    Predicate predicate_;
    Connection added_, removed_;
};

class PieceCountTracker {
public:
    explicit PieceCountTracker(Pieces& pieces);
    int NumberOfPiecesWithId(std::string_view pieceId) const;

private:
    struct Count {
        const PieceDefinition* definition;
        int pieces;
    };

    void AddToPieceCount(const Piece& piece, int toAdd);

    std::vector<Count> pieceCounts_;
    Connection added_, removed_;
};

// The most frequent colour of the idle pieces of one kind. If it's a tie, the one found first.
MatchColors GetMostFrequentNonBusyColorForId(const Pieces& pieces, std::string_view pieceId);
