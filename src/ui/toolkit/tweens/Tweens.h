// Small components for simple animations and delays.
#pragma once
#include "engine/canvas/graphic.h"
#include "engine/node/named_call.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class Figure;

// Turns its node anticlockwise.
struct TweenRotation : Component {
    void Members(MemberList& m) override;
    void OnUpdate() override;
    float rotateDegressPerSecond = 0;
};

// Moves the alpha of a canvas graphic along a curve, and stops at one end of it. With a negative
// speed, it goes back and forth without end.
struct TweenAlpha : Component {
    void Members(MemberList& m) override;
    void OnUpdate() override;

    Ref<Graphic> graphic;
    Curve alphaCurve;
    float speed = 1, progress = 0;
    bool useNegativeTime = false;  // adds the speed to progress instead of subtracting it
};

// Plays animations of the figure on its node, one after another.
class PlayAnimationsSequentially : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override { fiber_.Start(Play()); }
    void OnDestroyed() override { fiber_.Terminate(); }

    float startDelay = 0;  // seconds of real time
    bool loopLastAnimation = false;
    std::vector<std::string> animationSequence;

private:
    Routine Play();
    Fiber fiber_;
};

// Activates nodes as soon as another one is active, and runs onDeactivation when that one is
// inactive again. Each happens only once.
class ActiveObjectOnEnable : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    Ref<Node> listenToObjectState;
    std::vector<Ref<Node>> activateObjects;
    NamedCall onDeactivation;

private:
    bool activated_ = false, deactivated_ = false;
};

// Destroys its node some time after the component was enabled.
class AutoDestroy : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { timer_ = 0; }
    void OnUpdate() override;

    float destroyAfterSeconds = 0;

private:
    float timer_ = 0;
};
