// Components that move their node while they are enabled: it ticks, sways, turns, pulsates or
// bounces. Angles are in degrees, times in seconds. When disabled they leave the node as it is;
// only ScalePulsator restores its size.
//
//   Seconds: { StepRotator: { speed: -6, steps: 60 } }
#pragma once
#include "engine/node/node.h"
#include "foundation/records/members.h"

class BounceAnimation : public Component {
public:
    void Members(MemberList& m) override;
    void OnFirstRun() override;
    void OnUpdate() override;

    bool phasePerPos = false;  // neighbours bounce one after another
    bool randomPhase = false;
    bool inheritLocalPos = true;
    float delay = 0;
    float bouncesLeft = 2;
    bool endless = true;
    Vector3 axis{0, 1, 0};  // direction in the node's own coordinates; its length is the height
    float frequency = 1;    // bounces per second; 0 or less: none
    float bias = 1;         // above 1: stays down longer
    Vector3 orgPos;

private:
    float Height() const;  // from 0 to 1
};

class RotationAnimation : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    float xDegreesPerSecond = 0, yDegreesPerSecond = 0, zDegreesPerSecond = 30;
    bool localSpace = false;
};

// With TimeSinceLevelLoaded, all nodes with the same speed pulsate in step, unless they have a
// random phase.
NAMED_ENUM(TimeDomain, TimeSinceEnabled, TimeSinceLevelLoaded)

class ScalePulsator : public Component {
public:
    void Members(MemberList& m) override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override { Owner().scale = originalScale_; }

    TimeDomain timeDomain = TimeDomain::TimeSinceEnabled;
    float power = 1;
    bool randomPhase = false;
    float speed = 1;  // pulses per second
    Vector3 scaleInfluence{0.2f, 0.2f, 0};

private:
    double TakeTime();

    double elapsed_ = 0;  // continues when it is enabled again
    float randomPhaseInSeconds_ = 0;
    Vector3 originalScale_{1, 1, 1};
};

// Turns in steps, like the hand of a clock.
class StepRotator : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;

    float speed = 180;  // degrees per second
    int steps = 12;     // in a full turn; 0: turns smoothly

private:
    float zrotate_ = 0;
};

// Drifts to and fro and sways, starting gently.
class FloatingObjectAnimator : public Component {
public:
    void Members(MemberList& m) override;
    void OnCreated() override;
    void OnUpdate() override;

    float moveSpeed = 0.5f;
    Vector2 moveRange{-0.1f, 0.1f};
    Vector3 moveAxis{0, 1, 0};
    float rotationSpeed = 0.8f;
    Vector2 rotationRange{-5, 5};
    Vector3 rotationAxis{1, 0, 1};

private:
    float time_ = 0, blend_ = 1;
    Quaternion defaultOrientation_;
    Vector3 defaultPosition_;
};
