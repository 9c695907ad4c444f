// Chooses which point of the board lies in the middle: the board moves, not its camera.
#pragma once
#include "VisualBoard.h"
#include "engine/draw/cameras/visible.h"

#include <optional>

class VisualBoardCamera : public VisualSystem, public IDrawScope {
public:
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void Hand(DrawScope& scope) override;

    Vector2 CurrentFocalPoint() const { return currentFocalPoint_; }  // in cells
    Vector3 GetRequiredOffsetToCentre(Vector2 focalPoint) const;      // in the world
    void CentreViewOnPoint(Vector2 focalPoint);
    Routine PanViewToPoint(Vector2 focalPoint, float duration);

    // In coordinates of the node above the board. Until then it is the middle of the screen.
    void SetMiddle(Vector2 middle) { middle_ = middle; }

    // Nothing of the board is seen at both sides of the screen; x is the part of its width that
    // each of them takes, unless it is said how many cells remain in the middle.
    void SetSafeArea(Vector2 size, float widthInCells = 0);

private:
    const VisualBoard* visualBoard_ = nullptr;
    Vector2 safeFrame_, currentFocalPoint_;
    float widthInCells_ = 0;
    std::optional<Vector2> middle_;
};
