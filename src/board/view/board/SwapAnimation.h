// Moves pieces on the screen before the rules hear of a swap: over, and back again if nothing comes
// of it. What is drawn is added to where the rules have the pieces, so that those that fall
// meanwhile take their move along.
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
    Curve swapMovement;  // from 0 to 1, over seconds
};

class SwapAnimation {
public:
    explicit SwapAnimation(VisualBoard& visualBoard) : visualBoard_(visualBoard) {}

    void Animate(const SwapInputInfo& info);  // ignored while one runs
    bool IsAnimating() const { return !fiber_.IsTerminated(); }

    // The rules have made a move. Pieces that somebody else has swapped glide to their new cells.
    void ShowMade(const SwapInputInfo& info);

    void Step();

private:
    enum class Direction { Over, Back };
    struct Glide {
        const Piece* piece;  // or none
        Vector2 way;         // in cells
    };

    Routine Swap(SwapInputInfo info);
    Routine Combine(SwapInputInfo info);
    Routine Move(Glide first, Glide second, Direction direction);
    void Shift(const Glide& glide, float part, float depth) const;
    Piece* PieceAt(Coord coord) const;

    VisualBoard& visualBoard_;
    Fiber fiber_{FiberBucket::Manual}, others_{FiberBucket::Manual};
};
