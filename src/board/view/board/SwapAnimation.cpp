#include "SwapAnimation.h"

#include "VisualBoard.h"
#include "VisualPiece.h"
#include "board/game/GameBoard.h"
#include "board/matching/PlayMove.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

#include <algorithm>

void VisualSwapSettings::Members(MemberList& m) { m("swapMovement", swapMovement); }

void SwapAnimation::Animate(const SwapInputInfo& info) {
    if (IsAnimating()) return;
    const SwapType type = ClassifyMove(visualBoard_.GetGameBoard().Cells(), info);
    if (type == SwapType::Combo) fiber_.Start(Combine(info));
    if (type == SwapType::Normal) fiber_.Start(Swap(info));
}

void SwapAnimation::Step() {
    automaticMoves_.Step();
    fiber_.Step();
}

Piece* SwapAnimation::PieceAt(Coord coord) const {
    return visualBoard_.GetGameBoard().Pieces().GetMainPieceAt(coord,
                                                               CellsFilter::OnlyEnabledCells);
}

static bool IsReady(const Piece* piece) { return piece && !piece->IsRemoved() && piece->Cell(); }

void SwapAnimation::Shift(const Glide& glide, float part, float depth) const {
    if (!IsReady(glide.piece)) return;
    if (const VisualPiece* const look = visualBoard_.GetVisualPiece(*glide.piece))
        look->Owner().position += {glide.offset * part, depth};
}

// The first piece passes in front of the second, and behind it on the way back. If it came forward
// by more than 1, VisualBoardSpawnMask would take it for a flying piece, which isn't cut off at the
// board's edge.
Routine SwapAnimation::Move(Glide first, Glide second, Direction direction) {
    const auto* const settings = visualBoard_.Owner().Find<VisualSwapSettings>();
    const Curve movement = settings ? settings->swapMovement : Curve();
    const bool isOver = direction == Direction::Over;
    for (float time = 0; time <= movement.Duration(); time += frameClock.step) {
        const float passed = std::clamp(movement(time), 0.0f, 1.0f);
        const float part = isOver ? passed : 1 - passed;
        Shift(first, part, isOver ? -0.5f : 0.5f);
        Shift(second, part, 0);
        co_yield NextStep;
    }
}

// The pieces may start to fall during the animation. Then the move is made from their new cells.
Routine SwapAnimation::Swap(SwapInputInfo info) {
    const Piece *const piece = PieceAt(info.from), *const partner = PieceAt(info.to);
    const Vector2 way = info.to - info.from;
    const Glide first{piece, way}, second{partner, -way};
    co_yield Move(first, second, Direction::Over);
    if (!IsReady(piece) || (partner && !IsReady(partner))) co_return;

    const Coord from = piece->Cell()->coord;
    const Coord to = partner ? partner->Cell()->coord : info.to + (from - info.from);
    const SwapInputInfo move{from, to, info.isSwipe};
    BoardInput& input = visualBoard_.GetGameBoard().Input();
    const bool isIdle = !piece->IsBusy() && !(partner && partner->IsBusy());
    const bool wouldMatch = isIdle && ClassifyMove(input.BoardCells(), move) == SwapType::Normal &&
                            input.WillSwapMakeMatch(move);
    if (wouldMatch && PlayMove(input, move, MoveSource::Player) == MoveResult::Swapped) co_return;
    co_yield Move(first, second, Direction::Back);  // even if the board has stopped taking moves
    if (partner && !wouldMatch) input.InvokeInvalidSwap(move);
}

Routine SwapAnimation::Combine(SwapInputInfo info) {
    const Piece *const piece = PieceAt(info.from), *const partner = PieceAt(info.to);
    const auto areIdle = [=] {
        return IsReady(piece) && IsReady(partner) && !piece->IsBusy() && !partner->IsBusy();
    };
    if (!areIdle()) co_return;
    const Glide glide{piece, info.to - info.from};
    co_yield Move(glide, {}, Direction::Over);
    if (areIdle()) {
        const SwapInputInfo move{piece->Cell()->coord, partner->Cell()->coord, info.isSwipe};
        if (PlayMove(visualBoard_.GetGameBoard().Input(), move, MoveSource::Player) ==
            MoveResult::Combined)
            co_return;
    }
    co_yield Move(glide, {}, Direction::Back);
}

// If this was the player's own move, the pieces have already glided.
void SwapAnimation::ShowFinishedMove(const SwapInputInfo& info) {
    if (info.SingleCellClick()) return;
    const auto follow = [this](Coord to) {
        const Piece* const piece = PieceAt(to);
        VisualPiece* const look = piece ? visualBoard_.GetVisualPiece(*piece) : nullptr;
        return look ? Glide{piece, look->JumpToCell()} : Glide{};
    };
    const Glide first = follow(info.to), second = follow(info.from);
    if (!IsAnimating()) automaticMoves_.Start(Move(first, second, Direction::Back));
}
