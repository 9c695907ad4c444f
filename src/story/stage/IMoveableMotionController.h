// How something that walks should move. The code that moves it writes this, and the code that
// animates it reads it.
#pragma once
#include "foundation/values/vector.h"

#include <string>

enum class MoveableState {
    Idle = 0,
    StartTransiton = 1,  // turns in the direction of the walk
    TurningWithoutMove = 2,
    Moving = 3,
    EndTransiton = 4  // turns to its final direction
};

struct MoveableMotion {
    float MoveSpeed = 1;            // metres a second, or a factor for the steps of the animation
    float MoveAnimationSpeed = 1;   // playback speed of the animation
    std::string OverrideAnimation;  // for walking, or turning on the spot
    std::string StartTransitionAnimation, EndTransitionAnimation;
    bool WillEndTransition = false;  // it will turn after the walk
    // Above 0: replaces the speed of turns, except while walking. CharacterAnimator sets it when a
    // person turns with steps, and never resets it, so IdleTurnSpeed has no effect after that.
    float TurnAnimationSpeed = 0;
    // TurnSpeed while walking, IdleTurnSpeed after the walk.
    float TurnSpeed = 2, IdleTurnSpeed = 10;
    ::MoveableState MoveableState = ::MoveableState::Idle;
    bool HasMoveQueued = false;  // another move is waiting
    bool IsWithinIdleBlendDistance = false;
    Vector3 TargetPosition;  // in world coordinates
};

// A component next to the Moveable.
struct IMoveableMotionController {
    virtual ~IMoveableMotionController() = default;
    virtual float DistanceThisFrame() const = 0;
    virtual MoveableMotion& Motion() = 0;
    virtual void Reset() = 0;  // idle, and nothing queued
};
