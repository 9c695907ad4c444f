#include "PiecesReplacerSystem.h"

#include "ReplacePiece.h"
#include "board/goals/IGoalsTracker.h"
#include "board/matching/CellsFinder.h"
#include "board/model/IGameBoard.h"
#include "board/model/Pieces.h"
#include "foundation/random/random.h"

Piece* PiecesReplacerSystem::ReplacePiece(std::string_view newPieceId, Cell& target) {
    return ::ReplacePiece(gameBoard_.Pieces(), newPieceId, target.coord);
}

Cell* PiecesReplacerSystem::GetRandomFilteredCell(const CellsFinderFilters& filters,
                                                  IRandom& random) {
    std::vector<Cell*> enabled;
    for (Cell& cell : gameBoard_.Cells().Iterate(CellsFilter::OnlyEnabledCells))
        enabled.push_back(&cell);
    return GetRandomCell(filters.FindCells(enabled, *gameBoard_.GetSystem<IGoalsTracker>()),
                         random);
}

Cell* PiecesReplacerSystem::GetRandomCell(const std::vector<Cell*>& possibleCells,
                                          IRandom& random) {
    if (possibleCells.empty()) return nullptr;
    return possibleCells[std::size_t(random.Range(0, int(possibleCells.size())))];
}
