// Puts a piece in place of another one.
#pragma once
#include <functional>
#include <string_view>

class Pieces;
struct Coord;
class Piece;

// The old main piece counts for the goals, as if it had been destroyed. Where none lies, the new
// one just appears.
Piece* ReplacePiece(Pieces& pieces, std::string_view newPieceId, Coord at,
                    const std::function<void()>& onPieceRemoved = {});

// The first half of that, for whoever makes the new piece in a way of its own.
void RemoveReplacedPiece(Pieces& pieces, Piece& old);
