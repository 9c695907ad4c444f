// A single camera shows the scenes of all minigames. Each scene sets it up with a placement.
#pragma once
#include "foundation/values/quaternion.h"

class Camera;
class Node;

struct IMinigameCameraPlacement {
    virtual ~IMinigameCameraPlacement() = default;
    virtual Vector3 Position() const = 0;
    virtual Quaternion Rotation() const = 0;
    virtual Camera& VellumCamera() const = 0;  // only its settings are used
    virtual Node& Scene() const = 0;           // the camera shows nothing else
};

struct IMinigamesCamera {
    virtual ~IMinigamesCamera() = default;
    virtual void SetEnabled(bool enabled) = 0;
    virtual void Set(const IMinigameCameraPlacement& placement) = 0;
    virtual Camera& VellumCamera() const = 0;
};
