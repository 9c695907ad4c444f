// Shows a swap before the rules make it. If it doesn't lead to a match, the pieces move back. The
// movement is added to their positions in the rules, so it continues even if they start to fall.
#pragma once
#include "board/matching/IBoardInput.h"
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "foundation/values/vector.h"

class Piece;
class VisualBoard;

struct VisualSwapSettings : Component {
    void Members(MemberList& m) override;
    Curve swapMovement;  // values from 0 to 1, times in seconds
};

class SwapAnimation {
public:
    explicit SwapAnimation(VisualBoard& visualBoard) : visualBoard_(visualBoard) {}

    void Animate(const SwapInputInfo& info);  // ignored while another swap is shown
    bool IsAnimating() const { return !fiber_.IsTerminated(); }

    // Call this after the rules have made a move. The pieces glide to their new cells, unless
    // Animate is still showing a swap.
    void ShowFinishedMove(const SwapInputInfo& info);

    void Step();

private:
    enum class Direction { Over, Back };
    struct Glide {
        const Piece* piece;  // may be null
        Vector2 offset;      // in cells
    };

    Routine Swap(SwapInputInfo info);
    Routine Combine(SwapInputInfo info);
    Routine Move(Glide first, Glide second, Direction direction);
    void Shift(const Glide& glide, float part, float depth) const;
    Piece* PieceAt(Coord coord) const;

    VisualBoard& visualBoard_;
    Fiber fiber_{FiberBucket::Manual}, automaticMoves_{FiberBucket::Manual};
};
