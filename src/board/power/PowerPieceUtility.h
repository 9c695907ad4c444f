// Places, counts and sets off power pieces for the rest of the game.
#pragma once
#include "IPowerPieceUtility.h"
#include "board/model/ISystem.h"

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
    bool TryDetonateAPowerPiece() override;
    int NumberOfPowerPiecesOnBoard() const override;
    std::vector<Piece*> GetPowerPiecesOnBoard() const override;

private:
    IGameBoard& gameBoard_;
    IAttackSystem& attackSystem_;
    IPiecesReplacer& piecesReplacer_;
    const BoosterSettings* const settings_;
    Connection pieceAdded_, pieceHit_;
};
