// The frame in which rockets, magics and seekers go off: the piece counts as active, refuses when
// somebody else holds it, and in the end everything that it holds is free again.
#pragma once
#include "board/model/Piece.h"
#include "board/model/PieceLocks.h"

#include <optional>

// What the piece does. It puts a busy state of its own on the piece, and locks what it will hit.
using PowerPieceEffect = std::function<Routine(Piece*, std::shared_ptr<PieceLocks>)>;

void InstallActivation(Piece& piece, PowerPieceEffect effect);  // as its death sequence

// Where a piece goes off: in its cell, or where the seeker that carries it has landed.
std::optional<Coord> GoesOffAt(const Piece& piece);
