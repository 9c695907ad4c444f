// Places, counts and sets off power pieces for the rest of the game.
#pragma once
#include "IPowerPieceUtility.h"
#include "board/systems/ISystem.h"
#include "foundation/random/random.h"

class IGameBoard;
struct BoosterSettings;
struct IAttackSystem;
struct IPiecesReplacer;

class PowerPieceUtility final : public ISystem, public IPowerPieceUtility {
public:
    PowerPieceUtility(IGameBoard& gameBoard, IAttackSystem& attackSystem,
                      IPiecesReplacer& piecesReplacer);

    Routine PlacePowerPieceOfType(std::string id, IPlacePowerPieceAnimation& animation,
                                  Cell* cell) override;
    Cell* GetCellWithReplaceablePiece() override;
    void HoldPiece(Coord at, Hold hold) override;
    void PlacePowerPiece(std::string_view id, Coord at) override;
    bool TryDetonateAPowerPiece() override;
    int NumberOfPowerPiecesOnBoard() const override;
    std::vector<Piece*> GetPowerPiecesOnBoard() const override;

private:
    IGameBoard& gameBoard_;
    IAttackSystem& attackSystem_;
    IPiecesReplacer& piecesReplacer_;
    const BoosterSettings* const settings_;
    SeededRandom cellsRandom_;  // for calls from outside the board
    Connection pieceAdded_, pieceHit_;
};
