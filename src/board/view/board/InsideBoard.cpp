#include "InsideBoard.h"

#include "VisualBoard.h"

bool InsideBoard::ClipBelow(const Node& node, DrawScope& scope) {
    const auto* const board = node.FindAbove<VisualBoard>();
    const auto seen = board ? board->SeenArea() : std::nullopt;
    if (!seen) return false;
    if (node.scale.x == 0 || node.scale.y == 0) return true;
    const Matrix toNode = node.WorldMatrix().Inverse() * board->Owner().WorldMatrix();
    const Vector2 low(toNode(Vector3(seen->Low()))), high(toNode(Vector3(seen->High())));
    scope.ClipBelow({low.x, low.y, high.x - low.x, high.y - low.y});
    return true;
}
