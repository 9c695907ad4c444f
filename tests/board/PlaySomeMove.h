// A player who makes any valid move.
#pragma once
#include "board/game/GameBoard.h"
#include "board/matching/PlayMove.h"

// Makes the first valid move, searching from the lower left. Returns false if there is none.
inline bool PlaySomeMove(GameBoard& board) {
    for (const Coord at : board.Cells().IterateLocations(CellsFilter::OnlyEnabledCells))
        for (const Coord side : {Coord::Zero, Coord::Right, Coord::Up}) {
            const MoveResult end = PlayMove(board.Input(), {at, at + side}, MoveSource::Player);
            if (end != MoveResult::Refused && end != MoveResult::NoMatch) return true;
        }
    return false;
}
