/*
 * Declares the board system that swaps pieces and also reports which swaps are still waiting.
 * Callers reach it through two interfaces, one to replace and one to count, and both work on the
 * same object.
 */
#pragma once
#include "IPiecesReplacer.h"
#include "board/systems/ISystem.h"

#include <map>
#include <memory>
#include <vector>

class IGameBoard;

class PiecesReplacerSystem final : public ISystem, public IPiecesReplacer, public IScheduledPieces {
public:
    explicit PiecesReplacerSystem(IGameBoard& gameBoard);
    ~PiecesReplacerSystem() override;

    Piece* ReplacePiece(std::string_view newPieceId, Cell& target) override;
    Routine ReplacePieceAfterDelay(std::string newPieceId, Cell& target,
                                   std::function<void()> onPieceRemoved, float delay) override;
    void ReplaceRandomPieceForBooster(std::string_view boosterPieceId) override;
    int GetScheduledPiecesCounter(std::string_view pieceId) const override;
    Cell* GetRandomFilteredCell(const CellsFinderFilters& filters, IRandom& random) override;

    // Null if there are no cells.
    static Cell* GetRandomCell(const std::vector<Cell*>& possibleCells, IRandom& random);

private:
    Routine ReplaceLater(std::string newPieceId, Cell* target, std::function<void()> onPieceRemoved,
                         float delay);

    IGameBoard& gameBoard_;
    // Used for booster swaps only. GetRandomFilteredCell draws from the generator its caller
    // passes in, so such calls don't shift this sequence.
    const std::unique_ptr<IRandom> boostersRandom_;
    // Pending swaps by new piece id. std::less<> allows lookups with a string_view, without
    // building a string.
    std::map<std::string, int, std::less<>> scheduledPieces_;
};
