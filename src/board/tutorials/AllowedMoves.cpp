#include "AllowedMoves.h"

#include "board/matching/BoardInput.h"
#include "board/matching/PlayMove.h"
#include "board/model/Cells.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

namespace {
std::vector<Coord> AllCells(const Cells& cells) {
    std::vector<Coord> all;
    for (const Coord at : cells.IterateLocations(CellsFilter::OnlyEnabledCells)) all.push_back(at);
    return all;
}

bool IsValidMove(IGameBoard& board, const SwapInputInfo& swap) {
    const SwapType type = ClassifyMove(board.Cells(), swap);
    return type == SwapType::Combo ||
           (type == SwapType::Normal && board.Input().WillSwapMakeMatch(swap));
}
}  // namespace

std::optional<SwapInputInfo> FindAllowedMove(IGameBoard& board, const std::vector<Coord>& allowed) {
    const std::vector<Coord> cells = allowed.empty() ? AllCells(board.Cells()) : allowed;
    for (const Coord from : cells)
        for (const Coord side : {Coord::Right, Coord::Up, Coord::Left, Coord::Down}) {
            const SwapInputInfo swap{from, from + side, true};
            if (Contains(cells, swap.to) && IsValidMove(board, swap)) return swap;
        }
    if (allowed.size() > 1) return {};  // with several allowed cells, the player can only swap
    for (const Coord at : cells)
        if (board.Input().CanTap(at)) return SwapInputInfo{at, at};
    return {};
}
