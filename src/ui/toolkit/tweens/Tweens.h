// Small components that move something by themselves.
#pragma once
#include "engine/canvas/graphic.h"
#include "engine/node/named_call.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class Figure;

// Turns its node against the clock.
struct TweenRotation : Component {
    void Members(MemberList& m) override;
    void OnUpdate() override;
    float rotateDegressPerSecond = 0;
};

// Leads the alpha of something on a canvas along a curve: to one end, or with a speed below 0 to
// and fro.
struct TweenAlpha : Component {
    void Members(MemberList& m) override;
    void OnUpdate() override;

    Ref<Graphic> graphic;
    Curve alphaCurve;
    float speed = 1, progress = 0;
    bool useNegativeTime = false;  // the progress goes upwards by the speed, else downwards
};

// Plays the animations of the figure beside it, one after another.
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

// Switches nodes on when another one is active, and calls somebody when that no longer is. Each
// happens once.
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

// Destroys its node a while after it was switched on.
class AutoDestroy : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override { timer_ = 0; }
    void OnUpdate() override;

    float destroyAfterSeconds = 0;

private:
    float timer_ = 0;
};
