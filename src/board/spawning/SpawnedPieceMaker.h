// Creates the pieces that spawning rules have chosen.
#pragma once
#include "board/level/BoardData.h"
#include "board/model/Pieces.h"

class SpawnedPieceMaker {
public:
    explicit SpawnedPieceMaker(Pieces& pieces) : pieces_(pieces) {}

    // Null if the id is unknown or there is no room. That's logged once for each id.
    Piece* TryMakePieceAt(const std::string& id, const Cell& at,
                          const Pieces::InitialiseNewPieceHandler& initialise);

    static void OverwriteStates(Piece& piece, const PieceStates& states);

private:
    Pieces& pieces_;
    std::vector<std::string> reportedIds_;
};
