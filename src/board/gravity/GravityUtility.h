// Small questions about falling.
#pragma once

class Cell;
class Piece;
struct IGravityCellsFilter;

namespace GravityUtility {
bool CanFallIntoCell(const Cell* target, const IGravityCellsFilter& filter);

// Or any of those that lie on each other below it, on its layer.
bool IsPieceOrPieceBelowFalling(const Piece& piece);
}  // namespace GravityUtility
