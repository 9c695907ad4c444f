// The rays that magics send to their targets: one strip of light each, drawn together. On a node of
// its own below the board, whose depth says what they cover.
#pragma once
#include "board/view/board/VisualPiece.h"
#include "engine/draw/sprite.h"
#include "foundation/fibers/fiber_runner.h"

class VisualMagicRaySystem : public Component, public IVisible {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    void Draw(DrawList& list) override;

    // Seconds until it starts. It flies on to where its target was last seen.
    void StartRay(const VisualPiece& magic, VisualPiece& target, float delay, Colour colour);
    // For what is to be seen when a ray arrives: the magic may have gone by then.
    void RunDelayed(float seconds, std::function<void()> action);

    Colour DefaultColor() const { return defaultColor_; }

private:
    struct Ray {
        Vector2 from, to;
        Ref<Node> target;
        float delay, time;  // seconds
        Colour colour;
    };

    void AddRay(const Ray& ray, std::vector<Vertex>& corners) const;

    const Picture* picture_ = nullptr;
    Colour defaultColor_;
    float maxWidth_ = 1.5f;  // cells to each side, where the curve is 1
    float quadDist_ = 0.5f;  // cells
    float animationDuration_ = 0.4f;

    // Over the time of a ray, from 0 to 1: how far its head has come, how much of the way back its
    // tail still covers, and how bright it is.
    Curve distanceAnimation_, lengthAnimation_, alphaCurve_;
    Curve rayWidthOverLength_;  // from tail to head

    std::vector<Ray> rays_;
    FiberRunner fiberRunner_{FiberBucket::Manual};
};
