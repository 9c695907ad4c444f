// Dims the board, so that something in front of it stands out.
#pragma once
#include "board/view/board/VisualBoard.h"
#include "engine/draw/cameras/sprite.h"

// The fiber is in the Manual bucket, so a fade moves on only when OnUpdate steps it.
class VisualBoardDarkening : public VisualSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnUpdate() override { fadeFiber_.Step(); }

    void EnableDarkness();
    void DisableDarkness();
    void PlaceInFront(Node& node) const;

private:
    Routine FadeTo(float alpha);

    Ref<Sprite> darknessSprite_;
    float fadeDuration_ = 0.2f, darknessAmount_ = 0.7f;
    // The state last asked for: it changes when a fade starts, not when it ends.
    bool isDark_ = false;
    Fiber fadeFiber_{FiberBucket::Manual};
};
