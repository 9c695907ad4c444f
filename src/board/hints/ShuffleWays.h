// The ways in which a board can get a move again, from the least to the most noticeable.
#pragma once
#include "board/matching/FormationSettings.h"
#include "board/matching/NeighborCache.h"
#include "board/model/MatchColors.h"
#include "board/systems/fwd.h"

class GlidingPieces;
class RandomMatchColorsAssignmentSystem;
struct ShuffleSettings;

class ShuffleWays {
public:
    ShuffleWays(IGameBoard& gameBoard, const ShuffleSettings& settings, GlidingPieces& gliding);
    ~ShuffleWays();

    void ShufflePowers();  // to other cells

    // True when there should be a move now. Closed or blocked cells may still be in its way.
    bool ShuffleMoveColouredPieces();  // to where one swap makes a formation of them
    bool ShuffleColourChange();        // so that one swap does, and no formation is ready
    bool InjectFallbackPiece();        // in place of another one

private:
    // Pieces of one colour that have been taken off the board.
    struct LiftedColour {
        MatchColors colour;
        std::vector<Piece*> pieces;
    };

    std::vector<LiftedColour> LiftColouredPieces();
    bool PlaceNearFormation(LiftedColour& lifted);
    void PlaceApart(LiftedColour& lifted);
    void PlaceWhereItFits(LiftedColour& lifted);
    void PlaceAnywhere(LiftedColour& lifted);
    bool TryPlace(Piece& piece, Coord at);
    void Place(Piece& piece, Coord at);

    std::vector<Coord> FindNearFormationToRecolour() const;
    Piece* FindPieceToReplace() const;

    IGameBoard& gameBoard_;
    Pieces& pieces_;
    const ShuffleSettings& settings_;
    GlidingPieces& gliding_;
    const MergeFormations& formations_;
    const MergeFormations nearFormations_;  // with one cell beside its place
    const NeighborCache neighborCache_;
    RandomMatchColorsAssignmentSystem& colours_;
    const std::unique_ptr<IRandom> random_;
    std::vector<Coord> positions_;  // cells that have lost their piece
};
