#include "SwapAnimation.h"

#include "VisualBoard.h"
#include "VisualPiece.h"
#include "board/game/GameBoard.h"
#include "board/matching/PlayMove.h"
#include "foundation/records/members.h"
#include "foundation/time/clock.h"

void VisualSwapSettings::Members(MemberList& m) { m("swapMovement", swapMovement); }

void SwapAnimation::Animate(const SwapInputInfo& info) {
    if (IsAnimating()) return;
    const SwapType type = ClassifyMove(visualBoard_.GetGameBoard().Cells(), info);
    if (type == SwapType::Combo) fiber_.Start(Combine(info));
    if (type == SwapType::Normal) fiber_.Start(Swap(info));
}

Ref<VisualPiece> SwapAnimation::LookAt(Coord coord) const {
    const Piece* const piece =
        visualBoard_.GetGameBoard().Pieces().GetMainPieceAt(coord, CellsFilter::OnlyEnabledCells);
    return piece ? Ref<VisualPiece>(visualBoard_.GetVisualPiece(*piece)) : Ref<VisualPiece>();
}

// One lies in front of the other on the way. Pieces that leave meanwhile go their own way.
Routine SwapAnimation::Move(Ref<VisualPiece> first, Ref<VisualPiece> second, Vector2 from,
                            Vector2 to) {
    const auto* const settings = visualBoard_.Owner().Find<VisualSwapSettings>();
    const Curve movement = settings ? settings->swapMovement : Curve();
    const auto place = [](const Ref<VisualPiece>& piece, Vector2 at, float depth) {
        if (!piece || !piece->IsReadyForAnimation()) return;
        Vector3& position = piece->Owner().position;
        position = {at.x, at.y, position.z + depth};
    };
    for (float time = 0; time <= movement.Duration(); time += frameClock.step) {
        const float part = movement(time);
        place(first, from + (to - from) * part, -0.5f);
        place(second, to + (from - to) * part, 0);
        co_yield NextStep;
    }
}

// The pieces may have fallen on during the way: the move goes with them.
Routine SwapAnimation::Swap(SwapInputInfo info) {
    const Ref<VisualPiece> first = LookAt(info.from), second = LookAt(info.to);
    co_yield Move(first, second, info.from, info.to);
    if (!first || !first->IsReadyForAnimation()) co_return;
    const Coord now = first->GetPiece().Cell()->coord;
    const SwapInputInfo move{now, info.to + (now - info.from), info.isSwipe};
    const Coord target =
        second && second->IsReadyForAnimation() ? second->GetPiece().Cell()->coord : move.to;
    BoardInput& input = visualBoard_.GetGameBoard().Input();
    const bool idle = !first->GetPiece().IsBusy() && !(second && second->GetPiece().IsBusy());
    if (idle && target == move.to && input.WillSwapMakeMatch(move)) {
        PlayMove(input, move, MoveBy::Player);
        co_return;
    }
    co_yield Move(first, second, info.to, info.from);
    if (second) input.InvokeInvalidSwap(info);
}

Routine SwapAnimation::Combine(SwapInputInfo info) {
    const Ref<VisualPiece> first = LookAt(info.from), second = LookAt(info.to);
    const auto ready = [&] {
        return first && second && first->IsReadyForAnimation() && second->IsReadyForAnimation() &&
               !first->GetPiece().IsBusy() && !second->GetPiece().IsBusy();
    };
    if (!ready()) co_return;
    co_yield Move(first, {}, info.from, info.to);
    if (ready()) PlayMove(visualBoard_.GetGameBoard().Input(), info, MoveBy::Player);
}
