// A hand that shows players who hesitate what to do: tap, or drag across. It moves on the canvas
// next to this component. Positions are fractions of that canvas, from its lower left corner.
#pragma once
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/vector.h"

class Canvas;
class Figure;
class Node;

class InteractiveTransitionTutorialHandController : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnUpdate() override { animationFiber_.Step(); }
    void OnDestroyed() override { animationFiber_.Terminate(); }

    // Also true during the pause after each gesture.
    bool IsAnimating() const { return !animationFiber_.IsTerminated(); }

    // A new gesture replaces the last one. The hand weaves to both sides of its way by wavePower, a
    // fraction of the way's length.
    void ShowDragGesture(Vector2 normalisedStartPos, Vector2 normalisedEndPos, float wavePower);
    void ShowTapGesture(Vector2 normalisedPos);
    void StopGestures();

    // The result is relative to the middle of the canvas.
    static Vector2 NormalisedToCanvasPosition(const Canvas& canvas, Vector2 normalisedPos);

private:
    Routine Drag(Vector2 from, Vector2 to, float wavePower);
    Routine Tap(Vector2 place);
    Routine Play(std::string animation);
    void Show(Vector2 place);
    void Hide();

    Ref<Figure> handSkelda_;
    Ref<Node> handPivot_;  // is moved, shown and hidden
    std::string dragStartAnimation_, dragHoldAnimation_, dragReleaseAnimation_, tapAnimation_;
    Ref<Canvas> canvas_;
    Fiber animationFiber_{FiberBucket::Manual};
};
