// Between a level's layout and a living board.
#pragma once
#include "BoardData.h"
#include "board/model/Pieces.h"

struct BoardSerializer {
    // The layout must stay as long as the board: cells refer to its traits. The handler gets each
    // piece before that takes its cell.
    static void SetBoardData(Pieces& pieces, const BoardData& boardData,
                             const Pieces::InitialiseNewPieceHandler& customInitialization = {});
};
