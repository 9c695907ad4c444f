// Finds the moves that are possible on a board.
#pragma once
#include "board/model/Coord.h"
#include "foundation/events/event.h"

class Piece;

struct Hint {
    Piece* target = nullptr;        // the piece to move or tap
    Coord moveToTarget;             // the target's own cell for a tap
    RecycledList<Coord> formation;  // cells of the formation or power pieces; empty for a tap

    Coord Location() const;   // where the target is now
    Coord Direction() const;  // zero for a tap
    bool IsPowerPiece() const;
};

struct IHintSystem {
    virtual ~IHintSystem() = default;
    virtual bool IsSearching() const = 0;
    virtual const RecycledList<Hint>& FoundHints() const = 0;
    virtual void SetEnabledStatus(bool status) = 0;  // tutorials turn hints off
    virtual bool AreHintsEnabled() const = 0;

    // For views.
    bool showHints = true;   // whether the player wants to see them
    bool areHidden = false;  // something else shows the player what to do
};
