/*
 * Checks a move, carries it out through the board input and reports how it ended. PlayMove sends
 * taps straight to the input, while PlaySwap first sorts swaps into invalid ones, combos and
 * ordinary ones that need a match.
 */
#include "PlayMove.h"

#include "BoardInput.h"

#include <cstdlib>

static bool AreSideBySide(Coord a, Coord b) {
    // From (2,3), the cell (3,3) gives 1 and passes. The diagonal (3,4) gives 2 and the cell
    // itself 0, so both fail.
    return std::abs(a.x - b.x) + std::abs(a.y - b.y) == 1;
}

SwapType ClassifyMove(const Cells& cells, const SwapInputInfo& move) {
    if (!AreSideBySide(move.from, move.to)) return SwapType::Invalid;
    return FormationChecking::DetectSwapType(cells.Get(move.from, CellsFilter::OnlyEnabledCells),
                                             cells.Get(move.to, CellsFilter::OnlyEnabledCells));
}

static MoveResult PlaySwap(BoardInput& input, const SwapInputInfo& move, MoveSource by) {
    const Cells& cells = input.BoardCells();
    const SwapType type = ClassifyMove(cells, move);
    if (type == SwapType::Invalid) return MoveResult::Refused;
    if (type == SwapType::Combo) {
        // A combo needs no match, so it is handled before that check.
        input.HandleCombo(move);
        return MoveResult::Combined;
    }
    if (input.WillSwapMakeMatch(move)) {
        input.HandleInput(move, true);
        return MoveResult::Swapped;
    }
    // The result is the same without the event, which is left out for recordings and for a target
    // without a main piece.
    if (by == MoveSource::Player && cells.GetAll(move.to)->GetPiece())
        input.InvokeInvalidSwap(move);
    return MoveResult::NoMatch;
}

MoveResult PlayMove(BoardInput& input, const SwapInputInfo& move, MoveSource by) {
    if (by == MoveSource::Player && !input.IsInputAllowed(move)) return MoveResult::Refused;
    if (!move.SingleCellClick()) return PlaySwap(input, move, by);
    return input.HandleInput(move, true) ? MoveResult::Tapped : MoveResult::Refused;
}

// The checks go from general to specific: if the board takes no moves, that is the answer even
// when the cells are also too far apart.
std::string_view ExplainRefusedMove(const BoardInput& input, const SwapInputInfo& move,
                                    MoveResult end) {
    if (end == MoveResult::NoMatch) return "nothing would match";
    if (!input.IsBoardInteractable()) return "the board isn't taking any moves now";
    if (!input.IsInputAllowed(move)) return "only certain cells may be touched now";
    if (move.SingleCellClick()) return "nothing there can be tapped";
    return AreSideBySide(move.from, move.to) ? "these two can't be swapped"
                                             : "these cells aren't next to each other";
}
