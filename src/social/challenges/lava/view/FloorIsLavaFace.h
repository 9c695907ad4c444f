// A player's face. It jumps from tile to tile, and falls into the jam when the player is out.
// Positions are relative to its parent.
#pragma once
#include "engine/node/named_call.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"

class CanvasGroup;
class Particles;

class FloorIsLavaFace : public Component {
public:
    void Members(MemberList& m) override;

    void PlaceAt(Vector3 place, float size) const;
    Routine Jump(Vector3 to) { return Fly(*this, to); }
    Routine Fall(Vector3 to) { return FlyAndSink(*this, to); }

    static constexpr float jumpSeconds = 0.42f;

private:
    using Self = Ref<FloorIsLavaFace>;
    static Routine Fly(Self self, Vector3 to);
    static Routine FlyAndSink(Self self, Vector3 to);
    Routine Bounce() const;
    Routine Move(Vector3 to) const;

    Ref<Node> picture_;
    Ref<CanvasGroup> group_;
    Ref<Particles> splash_;
    NamedCall jumpSound_, splashSound_;
    float jumpHeight_ = 230;
    float scaleAnimationDuration_ = 0.11f;
    Vector3 bounceScale_{1.16f, 0.8f, 1};
    Curve scaleAnimationCurve_{{{0, 0}, {0.5f, 1}, {1, 0}}};
};
