// Where a camera should stand in a place, and with which lens.
#pragma once
#include "story/cameras/rig/CameraFOVAxis.h"

class CameraPoint;
class Node;

struct CameraLens {
    float fieldOfView = 60;  // degrees along the axis
    CameraFOVAxis fovAxis = CameraFOVAxis::Vertical;
    float shift = 0, horizontalShift = 0;  // see ILocationCamera::Shift
};

struct ICameraPoint {
    virtual ~ICameraPoint() = default;
    virtual CameraLens& Lens() = 0;
    virtual Node& Transform() = 0;
};

struct IDefaultCameraPointHandler {
    virtual ~IDefaultCameraPointHandler() = default;
    virtual CameraPoint* Point() const = 0;  // of the current place; may be null
};
