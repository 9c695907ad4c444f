// Centres the view on a point of the board. To do so, it moves the board, not the camera.
#pragma once
#include "VisualBoard.h"
#include "engine/draw/cameras/visible.h"

#include <optional>

class VisualBoardCamera : public VisualSystem, public IDrawScope {
public:
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void ApplyTo(DrawScope& scope) override;

    Vector2 CurrentFocalPoint() const { return currentFocalPoint_; }  // in cells
    Vector3 GetRequiredOffsetToCentre(Vector2 focalPoint) const;      // in world units
    void CentreViewOnPoint(Vector2 focalPoint);
    Routine PanViewToPoint(Vector2 focalPoint, float duration);

    // Where the focal point is shown, in coordinates of the board's parent node. If this isn't set,
    // it is the middle of the screen.
    void SetMiddle(Vector2 middle) { middle_ = middle; }

    // Hides the board at the left and right of the screen. size.x is the part of the screen's width
    // to hide on each side, or 0 to hide nothing. If widthInCells is above 0 too, the visible part
    // has that width instead.
    void SetSafeArea(Vector2 size, float widthInCells = 0);

private:
    const VisualBoard* visualBoard_ = nullptr;
    Vector2 safeFrame_, currentFocalPoint_;
    float widthInCells_ = 0;
    std::optional<Vector2> middle_;
};
