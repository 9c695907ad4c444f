// A player who makes any valid move.
#pragma once
#include "board/game/GameBoard.h"
#include "board/matching/PlayMove.h"

// Makes the first valid move, starting at the lowest cells.
inline bool PlaySomeMove(GameBoard& board) {
    for (const Coord at : board.Cells().IterateLocations(CellsFilter::OnlyEnabledCells))
        for (const Coord side : {Coord::Zero, Coord::Right, Coord::Up}) {
            const MoveEnd end = PlayMove(board.Input(), {at, at + side}, MoveBy::Player);
            if (end != MoveEnd::Refused && end != MoveEnd::NoMatch) return true;
        }
    return false;
}
