// The moves that the player could make, as far as they have been found.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

class Piece;

struct Hint {
    Piece* target = nullptr;        // to move, or to tap
    Coord moveToTarget;             // the target's own cell for a tap
    RecycledList<Coord> formation;  // what the swap would form; none for a tap

    Coord Location() const;   // where the target is now
    Coord Direction() const;  // none for a tap
    bool IsPowerPiece() const;
};

struct IHintSystem {
    virtual ~IHintSystem() = default;
    virtual bool IsSearching() const = 0;
    virtual const RecycledList<Hint>& FoundHints() const = 0;
    virtual void SetEnabledStatus(bool status) = 0;  // tutorials switch hints off
    virtual bool IsEnabledStatus() const = 0;

    // For views.
    bool showHints = true;   // whether the player wants to see them
    bool areHidden = false;  // something else shows what to do
};
