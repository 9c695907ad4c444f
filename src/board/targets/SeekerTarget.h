// Where a seeker flies to: a piece, or a cell while there is none.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/model/Coord.h"

// Seekers aim at such a piece beside its cell: in the middle of a large one.
struct SeekerTargetOffset final : PieceComponent {
    Vector2 offset;

    void Members(MemberList& m) override { m("offset", offset); }
};

struct SeekerTarget {
    Piece* target = nullptr;
    Coord fallbackTargetCoord;  // also for a piece that has left its cell

    Coord GetCoord() const;
    Vector2 GetTargetPosition() const;  // in cells, the middle of a cell at its coordinate
    bool WaitForTargetToIdle() const;   // it is falling

    bool operator==(const SeekerTarget& other) const;  // the same piece, or the same cell
};
