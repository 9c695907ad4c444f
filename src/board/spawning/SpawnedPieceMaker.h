// Makes the pieces that spawning rules have chosen.
#pragma once
#include "board/level/BoardData.h"
#include "board/model/Pieces.h"

class SpawnedPieceMaker {
public:
    explicit SpawnedPieceMaker(Pieces& pieces) : pieces_(pieces) {}

    // Null for an unknown id or where something is in the way: the log says so once for each id.
    Piece* TryMakePieceAt(const std::string& id, const Cell& at,
                          const Pieces::InitialiseNewPieceHandler& initialise);

    static void OverwriteStates(Piece& piece, const PieceStates& states);

private:
    Pieces& pieces_;
    std::vector<std::string> reportedIds_;
};
