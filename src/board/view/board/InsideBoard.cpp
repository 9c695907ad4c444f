#include "InsideBoard.h"

#include "VisualBoard.h"
#include "engine/node/node.h"

void InsideBoard::ApplyTo(DrawScope& scope) {
    if (const auto* const board = Owner().FindAbove<VisualBoard>())
        ClipBelow(Owner(), *board, scope);
}

bool InsideBoard::ClipBelow(const Node& node, const VisualBoard& board, DrawScope& scope) {
    const auto seen = board.VisibleArea();
    if (!seen) return false;
    if (node.scale.x == 0 || node.scale.y == 0) return true;
    const Matrix toNode = node.WorldMatrix().Inverse() * board.Owner().WorldMatrix();
    const Vector2 low(toNode(Vector3(seen->Low()))), high(toNode(Vector3(seen->High())));
    scope.ClipBelow({low.x, low.y, high.x - low.x, high.y - low.y});
    return true;
}
