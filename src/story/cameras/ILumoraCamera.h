// A camera that shows one place of the story, on a layer of its own.
#pragma once
#include "foundation/events/event.h"

class Camera;
class Node;

struct ICameraEvents {
    virtual ~ICameraEvents() = default;
    // Raised right before the camera draws its place, which is on this layer now.
    Event<int, Camera&> CameraAppliedLayerMask;
};

struct ILumoraCamera : ICameraEvents {
    // Creates the camera on the first call. May be null.
    virtual Camera* TryGetCamera() = 0;
    virtual Node* ExclusiveScene() const = 0;
    virtual void SetExclusiveScene(Node* scene) = 0;
    virtual int PrimaryLayer() const = 0;
};
