// Moves things and people by their ids: places them, or makes them follow something, walk and turn.
// Ignores unknown ids.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/values/quaternion.h"

#include <string>

class Moveable;
class Node;

// Which coordinates to take from another node. The offset is added on all axes.
struct FollowedCoordinates {
    bool XPos = true, YPos = true, ZPos = true;
    bool XRot = false, YRot = false, ZRot = false;
    Vector3 Offset;
};

struct MoveableTarget {
    Vector3 TargetPosition;
    ::Quaternion TargetRotation;
    float Speed = 1;  // see MoveableMotion
    bool Teleport = false, IsSkipping = false;
    bool StartTurnTransition = false, EndTurnTransition = false;  // turns before and after the walk
};

struct IMoveableController {
    virtual ~IMoveableController() = default;
    virtual Moveable* TryGetMoveable(std::string_view id) = 0;

    virtual void PlaceAtTransform(std::string_view id, const Node& transform,
                                  const FollowedCoordinates& how) = 0;
    // Follows the node until StopFollow, Move, PlaceAtTransform or another FollowTransform is
    // called, the thing becomes inactive, the node is destroyed, or autoStop seconds have passed
    // (0: no limit).
    virtual void FollowTransform(std::string_view id, Node& transform,
                                 const FollowedCoordinates& how, float autoStop = 0) = 0;
    virtual void StopFollow(std::string_view id) = 0;
    virtual void Reset(std::string_view id) = 0;  // moves it back to its initial position

    // Move and Turn only make progress while their routines are stepped. Things with a motion
    // controller finish earlier moves first, except when skipping, or if Turn has teleport set.
    virtual Routine Move(std::string id, MoveableTarget way) = 0;
    virtual Routine Turn(std::string id, ::Quaternion targetRotation, bool teleport,
                         bool isSkipping) = 0;
    // Ends all moves that are running or waiting. If there is only one, the thing jumps to its
    // goal.
    virtual void StopMove(std::string_view id) = 0;
};
