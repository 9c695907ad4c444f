// Where a seeker flies to: a piece, or a cell if there is none.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/model/Coord.h"

// Moves the point at which seekers aim, for example to the middle of a large piece.
struct SeekerTargetOffset final : PieceComponent {
    Vector2 offset;

    void Members(MemberList& m) override { m("offset", offset); }
};

struct SeekerTarget {
    Piece* target = nullptr;
    Coord fallbackTargetCoord;  // also used if the piece isn't in a cell

    Coord GetCoord() const;
    Vector2 GetTargetPosition() const;  // in cells; whole numbers are the middle of a cell
    bool WaitForTargetToIdle() const;   // true while it's falling

    bool operator==(const SeekerTarget& other) const;  // the same piece, or the same cell
};
