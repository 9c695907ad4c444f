// How something that walks moves: whoever leads it writes here what it is to do, whoever animates
// it reads that.
#pragma once
#include "foundation/values/vector.h"

#include <string>

enum class MoveableState {
    Idle = 0,
    StartTransiton = 1,  // turns towards its way
    TurningWithoutMove = 2,
    Moving = 3,
    EndTransiton = 4  // turns as it is to stand
};

struct MoveableMotion {
    float MoveSpeed = 1;  // metres a second, or what the animation's steps are multiplied by
    float MoveAnimationSpeed = 1;   // of the animation itself
    std::string OverrideAnimation;  // while it moves, or turns in place
    std::string StartTransitionAnimation, EndTransitionAnimation;
    bool WillEndTransition = false;           // it will turn after its way
    float TurnAnimationSpeed = 0;             // above 0: of all turns, in place of their own
    float TurnSpeed = 2, IdleTurnSpeed = 10;  // along the way, and on arrival
    ::MoveableState MoveableState = ::MoveableState::Idle;
    bool HasMoveQueued = false;  // another way follows this one
    bool IsWithinIdleBlendDistance = false;
    Vector3 TargetPosition;  // in the world
};

// A component beside the Moveable.
struct IMoveableMotionController {
    virtual ~IMoveableMotionController() = default;
    virtual float DistanceThisFrame() const = 0;
    virtual MoveableMotion& Motion() = 0;
    virtual void Reset() = 0;  // idle, and nothing queued
};
