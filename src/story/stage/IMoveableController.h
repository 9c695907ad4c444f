// Leads things and people about by their ids: puts them somewhere, lets them follow, walk and turn.
// Whatever isn't there is passed over.
#pragma once
#include "foundation/fibers/routine.h"
#include "foundation/values/turn.h"

#include <string>

class Moveable;
class Node;

// What is taken over from another node; the offset counts on all axes.
struct FollowedCoordinates {
    bool XPos = true, YPos = true, ZPos = true;
    bool XRot = false, YRot = false, ZRot = false;
    Vector3 Offset;
};

struct MoveableWay {
    Vector3 TargetPosition;
    ::Turn TargetRotation;
    float Speed = 1;  // see MoveableMotion
    bool Teleport = false, IsSkipping = false;
    bool StartTurnTransition = false, EndTurnTransition = false;  // turns before and after it
};

struct IMoveableController {
    virtual ~IMoveableController() = default;
    virtual Moveable* TryGetMoveable(std::string_view id) = 0;

    virtual void PlaceAtTransform(std::string_view id, const Node& transform,
                                  const FollowedCoordinates& how) = 0;
    // Until something else is asked of it, or the node is gone, or after so many seconds.
    virtual void FollowTransform(std::string_view id, Node& transform,
                                 const FollowedCoordinates& how, float autoStop = 0) = 0;
    virtual void StopFollow(std::string_view id) = 0;
    virtual void Reset(std::string_view id) = 0;  // to where it was when it came

    // They go on as long as the routine is stepped, and wait for those that began before them.
    virtual Routine Move(std::string id, MoveableWay way) = 0;
    virtual Routine Turn(std::string id, ::Turn targetRotation, bool teleport, bool isSkipping) = 0;
    // Of all that go on or wait. Who was alone on the way stands on its goal.
    virtual void StopMove(std::string_view id) = 0;
};
