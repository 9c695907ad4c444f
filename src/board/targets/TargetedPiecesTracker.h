// How many seekers are on their way to a piece.
#pragma once
#include "foundation/events/event.h"

class Cell;
class MemberList;
class Piece;

class TargetedPiecesTracker {
public:
    struct TargetedPiece {
        const Piece* piece = nullptr;
        int seekers = 0;  // at least 1

        void Members(MemberList& m);  // for the board's hash
    };

    void IncreaseCounter(const Piece& target);
    void DecreaseCounter(const Piece& target);  // nothing for a piece that isn't targeted
    bool Remove(const Piece& piece);            // whatever its count; nobody is told

    bool IsTarget(const Piece& piece) const { return Find(piece) != pieces_.end(); }
    bool IsTarget(const Cell& cell) const;  // on any layer

    // Those on their way will take all of its hit points.
    bool IsHittingTargetOverkill(const Piece& piece) const;

    const RecycledList<TargetedPiece>& Get() const { return pieces_; }

    Event<> OnCounterUpdated;

    void Members(MemberList& m);

private:
    using Pieces = RecycledList<TargetedPiece>;
    Pieces::const_iterator Find(const Piece& piece) const;

    Pieces pieces_;  // in the order in which they became targets
};
