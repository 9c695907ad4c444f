#include "AllowedMoves.h"

#include "board/matching/BoardInput.h"
#include "board/matching/ColourGrid.h"
#include "board/matching/FormationSettings.h"
#include "board/matching/PlayMove.h"
#include "board/model/Cells.h"
#include "board/model/IGameBoard.h"

#include <algorithm>

namespace {
class MoveTrial {
public:
    explicit MoveTrial(IGameBoard& board) : board_(board) { colours_.Read(board.Cells()); }

    bool Counts(const SwapInputInfo& swap) {
        const SwapType type = ClassifyMove(board_.Cells(), swap);
        if (type != SwapType::Normal) return type == SwapType::Combo;
        return Forms(swap.from, swap.to) || Forms(swap.to, swap.from);
    }

private:
    bool Forms(Coord from, Coord to) {
        return FormationChecking::FindFormationValueOfSwap(from, to, board_.Cells(),
                                                           FormationSettings::Of(board_).formations,
                                                           colours_, formation_) > 0;
    }

    IGameBoard& board_;
    ColourGrid colours_;
    RecycledList<Coord> formation_;
};

std::vector<Coord> AllCells(IGameBoard& board) {
    std::vector<Coord> cells;
    for (const Coord at : board.Cells().IterateLocations(CellsFilter::OnlyEnabledCells))
        cells.push_back(at);
    return cells;
}
}  // namespace

std::optional<SwapInputInfo> FindAllowedMove(IGameBoard& board, const std::vector<Coord>& allowed) {
    const std::vector<Coord> cells = allowed.empty() ? AllCells(board) : allowed;
    MoveTrial trial(board);
    for (const Coord from : cells)
        for (const Coord side : {Coord::Right, Coord::Up, Coord::Left, Coord::Down}) {
            const SwapInputInfo swap{from, from + side, true};
            if (std::ranges::find(cells, swap.to) != cells.end() && trial.Counts(swap)) return swap;
        }
    if (allowed.size() > 1) return {};  // then nothing can be tapped
    for (const Coord at : cells)
        if (board.Input().WillTapHit(at)) return SwapInputInfo{at, at};
    return {};
}
