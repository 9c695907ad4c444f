// How rockets, magics and seekers go off: the piece is listed as active, does nothing if something
// else holds it, and finally releases everything that it holds.
#pragma once
#include "board/model/Piece.h"
#include "board/model/PieceLocks.h"

#include <optional>

// What the piece does. The effect must set a busy state on the piece and lock what it's going to
// hit.
using PowerPieceEffect = std::function<Routine(Piece*, std::shared_ptr<PieceLocks>)>;

void InstallActivation(Piece& piece, PowerPieceEffect effect);  // as its death sequence

// Where a piece goes off: in its cell, or where the seeker that carries it has landed.
std::optional<Coord> ExplosionCellOf(const Piece& piece);
