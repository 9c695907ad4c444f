// Small helpers for gravity.
#pragma once

class Cell;
class Piece;
struct IGravityCellsFilter;

namespace GravityUtility {
bool CanFallIntoCell(const Cell* target, const IGravityCellsFilter& filter);

// True if the piece is falling, or any other in the stack below it on the same layer.
bool IsPieceOrPieceBelowFalling(const Piece& piece);
}  // namespace GravityUtility
