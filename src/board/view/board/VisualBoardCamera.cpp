/*
 * Keeps a chosen point of the board in the middle of the view and clips the board's sides. Both
 * centring methods store the focal point, then shift the board's node by the offset from
 * GetRequiredOffsetToCentre, at once or spread over a routine. The safe area is stored when it is
 * set, and ApplyTo later turns it into a clip rectangle in cells. Initialize must run before
 * centring, because the offset depends on the visual board's camera.
 */
#include "VisualBoardCamera.h"

#include "engine/draw/material.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_animation.h"

static void MoveBy(Node& board, Vector3 way) {
    board.SetWorldPosition(board.WorldPosition() + way);
}

void VisualBoardCamera::Initialize(GameBoard&, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    currentFocalPoint_ = visualBoard.GetBoardCenter();
    SetSafeArea({});
}

// ---------------------------------------------------------------- centring
Vector3 VisualBoardCamera::GetRequiredOffsetToCentre(Vector2 focalPoint) const {
    const Camera* const camera = visualBoard_->BoardCamera();
    const Node* const above = Owner().Parent();
    // Without a camera the offset is zero, so the board stays put, but the callers have already
    // stored the new focal point.
    if (!camera) return {};
    const Vector3 middle = middle_ && above ? above->WorldMatrix()(Vector3(*middle_))
                                            : camera->Owner().WorldPosition();
    const Vector3 way = middle - Owner().WorldMatrix()(Vector3(focalPoint));
    // The depth is left out, so centring never moves the board nearer or farther.
    return {way.x, way.y, 0};
}

void VisualBoardCamera::CentreViewOnPoint(Vector2 focalPoint) {
    currentFocalPoint_ = focalPoint;
    MoveBy(Owner(), GetRequiredOffsetToCentre(focalPoint));
}

// Only adds small steps to the board's position, because a bomb may shake it at the same time.
Routine VisualBoardCamera::PanViewToPoint(Vector2 focalPoint, float duration) {
    currentFocalPoint_ = focalPoint;
    const auto move = [board = Ref<Node>(Owner()), way = GetRequiredOffsetToCentre(focalPoint),
                       before = 0.0f](float part) mutable {
        // Each call adds only the part gained since the last one: going from 0.2 to 0.5 moves the
        // board by 0.3 of the way.
        if (board) MoveBy(*board, way * (part - before));
        before = part;
    };
    co_yield FiberAnimation::Animate(duration, Curve::EaseInOut(0, 0, 1, 1), move);
}

// ---------------------------------------------------------------- hiding the sides
void VisualBoardCamera::SetSafeArea(Vector2 size, float widthInCells) {
    safeFrame_ = size;
    widthInCells_ = widthInCells;
    globalShaderValues.Set("_GameboardSafeArea", size);
}

void VisualBoardCamera::ApplyTo(DrawScope& scope) {
    const Camera* const camera = visualBoard_ ? visualBoard_->BoardCamera() : nullptr;
    if (!camera || safeFrame_.x <= 0) return;
    const Matrix toBoard = Owner().WorldMatrix().Inverse();
    const Vector3 low = toBoard(camera->ViewportToWorld({safeFrame_.x, 0}));
    const Vector3 high = toBoard(camera->ViewportToWorld({1 - safeFrame_.x, 1}));
    const float width = widthInCells_ > 0 ? widthInCells_ : high.x - low.x;
    // The area keeps its middle when the width is given in cells: edges at 2 and 8 with a width of
    // 4 give a left edge of (2 + 8 - 4) / 2 = 3.
    scope.ClipBelow({(low.x + high.x - width) / 2, low.y, width, high.y - low.y});
}
