// A life icon that flies to its counter in a curve, and turns and changes its size on the way.
#pragma once
#include "engine/canvas/text.h"
#include "engine/motion/particles.h"
#include "foundation/fibers/fiber.h"

class FlyingLifeIcon : public Component {
public:
    void Members(MemberList& m) override;

    float FlyDuration() const { return flyDuration_; }
    void SetCustomText(std::string text) { customText_->Set(std::move(text)); }

    // Positions are in world space. The icon is hidden until it starts, and stays where it has
    // landed. Remove it in onExit, which is called however the flight ends.
    Routine Animate(Vector2 startPos, Vector2 endPos, float delay, float zPos,
                    std::function<void()> started, std::function<void()> onExit) const;

    // One coordinate of a Bézier curve from a to b. The tangents are points, not distances.
    static float Inter(float mu, float a, float b, float tangent0, float tangent1);

private:
    static Routine Fly(Ref<const FlyingLifeIcon> icon, Vector2 start, Vector2 end, float delay,
                       float zPos, std::function<void()> started, std::function<void()> onExit);
    void ApplyProgress(float progress, Vector2 start, Vector2 end, float zPos) const;

    float rotationAngle_ = 0;            // degrees over the whole flight
    Ref<Particles> trail_, impact_;      // may be null
    Vector2 startTangent_, endTangent_;  // relative to start and end
    float flyDuration_ = 0.25f, endDelay_ = 0;
    Curve movement_ = Curve::Linear(0, 0, 1, 1), scale_ = Curve::Linear(0, 1, 1, 1);
    Ref<Text> customText_;
};

// For the sample page: lets an icon fly again and again.
class FlyingLifeSample : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override { flight_.Start(Fly()); }
    void OnDestroyed() override { flight_.Terminate(); }

private:
    Routine Fly();

    Ref<FlyingLifeIcon> icon_;
    Ref<Node> from_, to_;
    Fiber flight_;
};
