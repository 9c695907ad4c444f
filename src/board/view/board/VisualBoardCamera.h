// Chooses which point of the board lies in the middle of the screen: the board moves, not its
// camera.
#pragma once
#include "VisualBoard.h"
#include "engine/draw/visible.h"

class VisualBoardCamera : public VisualSystem, public IDrawScope {
public:
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void Hand(DrawScope& scope) override;

    Vector2 CurrentFocalPoint() const { return currentFocalPoint_; }  // in cells
    Vector3 GetRequiredOffsetToCentre(Vector2 focalPoint) const;      // in the world
    void CentreViewOnPoint(Vector2 focalPoint);
    Routine PanViewToPoint(Vector2 focalPoint, float duration);

    // Nothing of the board is seen at both sides of the screen; x is the part of its width that
    // each of them takes, as far as so many cells remain in the middle.
    void SetSafeArea(Vector2 size, float leastWidth = 0);

private:
    const VisualBoard* visualBoard_ = nullptr;
    Vector2 safeFrame_, currentFocalPoint_;
    float leastWidth_ = 0;
};
