// A piece of a picture that appears in its place with a tap, or flies away.
#pragma once
#include "engine/canvas/image.h"
#include "engine/node/component.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/vector.h"

class Node;

class TapSprite : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override { animationFiber_.Step(); }

    // Pieces that appear are invisible until the tap. The outline, if any, is visible until then.
    void Init(bool isTapToPlace);
    // True if the finger has hit it for the first time.
    bool HandleInput(Vector2 screen);
    void Trigger();

    bool IsWaitingForInput() const { return !triggered_; }
    bool IsDone() const { return triggered_ && animationFiber_.IsTerminated(); }
    TextureImage& Renderer() const { return *renderer_; }

    Vector2 NormalisedPos;  // of its middle, as fractions of the picture
    Ref<Node> Outline;

private:
    Routine PlaceAnimation();
    Routine RemoveAnimation();
    float Height() const;  // how far its middle is above the middle of the picture

    Ref<TextureImage> renderer_;
    bool isTapToPlace_ = false, triggered_ = false;
    Fiber animationFiber_{FiberBucket::Manual};
};
