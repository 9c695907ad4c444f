// Moves pieces on the screen before the rules hear of a swap: over, and back again if nothing comes
// of it.
#pragma once
#include "board/matching/IBoardInput.h"
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class Piece;
class VisualBoard;
class VisualPiece;

struct VisualSwapSettings : Component {
    void Members(MemberList& m) override;
    Curve swapMovement;  // from 0 to 1, over seconds
};

class SwapAnimation {
public:
    explicit SwapAnimation(VisualBoard& visualBoard) : visualBoard_(visualBoard) {}

    void Animate(const SwapInputInfo& info);  // ignored while one runs
    void Step() { fiber_.Step(); }
    bool IsAnimating() const { return !fiber_.IsTerminated(); }

private:
    Routine Swap(SwapInputInfo info);
    Routine Combine(SwapInputInfo info);
    Routine Move(Ref<VisualPiece> first, Ref<VisualPiece> second, Vector2 from, Vector2 to);
    Ref<VisualPiece> LookAt(Coord coord) const;

    VisualBoard& visualBoard_;
    Fiber fiber_{FiberBucket::Manual};
};
