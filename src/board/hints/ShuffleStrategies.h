// The ways to give the player a possible move again, from the least to the most noticeable.
#pragma once
#include "board/matching/FormationSettings.h"
#include "board/matching/NeighborCache.h"
#include "board/model/MatchColors.h"
#include "board/systems/fwd.h"

class GlidingPieces;
class RandomMatchColorsAssignmentSystem;
struct ShuffleSettings;

class ShuffleStrategies {
public:
    ShuffleStrategies(IGameBoard& gameBoard, const ShuffleSettings& settings,
                      GlidingPieces& gliding);
    ~ShuffleStrategies();

    void ShufflePowers();  // moves power pieces to other cells

    // These return true if there should be a move now, though closed or blocked cells may still
    // prevent it.
    bool ShuffleMoveColouredPieces();  // moves pieces so that one swap makes a formation
    bool ShuffleColourChange();        // changes colours so that one swap makes a formation
    bool InjectFallbackPiece();        // replaces a piece by a fallback piece

private:
    // Pieces of one colour that have been taken off the board.
    struct RemovedPieces {
        MatchColors colour;
        std::vector<Piece*> pieces;
    };

    std::vector<RemovedPieces> RemoveColouredPieces();
    bool PlaceNearFormation(RemovedPieces& lifted);
    void PlaceApart(RemovedPieces& lifted);
    void PlaceWhereItFits(RemovedPieces& lifted);
    void PlaceAnywhere(RemovedPieces& lifted);
    bool TryPlace(Piece& piece, Coord at);
    void Place(Piece& piece, Coord at);

    std::vector<Coord> FindNearFormationToRecolour() const;
    Piece* FindPieceToReplace() const;

    IGameBoard& gameBoard_;
    Pieces& pieces_;
    const ShuffleSettings& settings_;
    GlidingPieces& gliding_;
    const MergeFormations& formations_;
    const MergeFormations nearFormations_;  // formations with one cell out of place
    const NeighborCache neighborCache_;
    RandomMatchColorsAssignmentSystem& colours_;
    const std::unique_ptr<IRandom> random_;
    std::vector<Coord> positions_;  // cells whose piece has been taken off
};
