// A camera that shows a place of the story, and has that place for itself.
#pragma once
#include "foundation/events/event.h"

class Camera;
class Node;

struct ICameraEvents {
    virtual ~ICameraEvents() = default;
    // Its place is on this layer now, and it's about to draw it.
    Event<int, Camera&> CameraAppliedLayerMask;
};

struct ILumoraCamera : ICameraEvents {
    // Made when somebody first asks for it. None if nobody can make one.
    virtual Camera* TryGetCamera() = 0;
    virtual Node* ExclusiveScene() const = 0;
    virtual void SetExclusiveScene(Node* scene) = 0;
    virtual int PrimaryLayer() const = 0;
};
