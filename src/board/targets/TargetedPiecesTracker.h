// How many seekers are on their way to each piece.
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
    void DecreaseCounter(const Piece& target);  // does nothing if it isn't targeted
    bool Remove(const Piece& piece);            // whatever its count; raises no event

    bool IsTarget(const Piece& piece) const { return Find(piece) != pieces_.end(); }
    bool IsTarget(const Cell& cell) const;  // on any layer

    // True if the seekers on their way will already take all its hit points.
    bool IsHittingTargetOverkill(const Piece& piece) const;

    const RecycledList<TargetedPiece>& Get() const { return pieces_; }

    Event<> OnCounterUpdated;

    void Members(MemberList& m);

private:
    using Pieces = RecycledList<TargetedPiece>;
    Pieces::const_iterator Find(const Piece& piece) const;

    Pieces pieces_;  // in the order in which they became targets
};
