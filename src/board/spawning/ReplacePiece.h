// Replaces a piece with another one.
#pragma once
#include <functional>
#include <string_view>

class Pieces;
struct Coord;
class Piece;

// The old main piece counts for the goals, as if it had been destroyed. If there is none, the new
// one just appears.
Piece* ReplacePiece(Pieces& pieces, std::string_view newPieceId, Coord at,
                    const std::function<void()>& onPieceRemoved = {});

// The first half of that, for code that creates the new piece itself.
void RemoveReplacedPiece(Pieces& pieces, Piece& old);
