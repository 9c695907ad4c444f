// Puts pieces in place of others, at once.
#pragma once
#include "IPiecesReplacer.h"
#include "board/model/ISystem.h"

#include <vector>

class IGameBoard;

class PiecesReplacerSystem final : public ISystem, public IPiecesReplacer {
public:
    explicit PiecesReplacerSystem(IGameBoard& gameBoard) : gameBoard_(gameBoard) {}

    Piece* ReplacePiece(std::string_view newPieceId, Cell& target) override;
    Cell* GetRandomFilteredCell(const CellsFinderFilters& filters, IRandom& random) override;

    // Null without any.
    static Cell* GetRandomCell(const std::vector<Cell*>& possibleCells, IRandom& random);

private:
    IGameBoard& gameBoard_;
};
