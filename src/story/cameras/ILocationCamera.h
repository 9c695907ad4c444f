// Shows the place in which the story happens. Without a camera it answers with zeros, and what is
// set is lost.
#pragma once
#include "ILumoraCamera.h"
#include "foundation/values/turn.h"
#include "story/cameras/rig/CameraFOVAxis.h"

#include <optional>

enum class LookAtStart { Smoothly, Instantly };

struct ILocationCamera : virtual ILumoraCamera {
    Event<> ValuesChanged;  // whenever something below has been set

    // 0 to 1 across the view, and the distance. Without a camera the place itself.
    virtual Vector3 WorldToViewportPoint(Vector3 worldPosition) = 0;

    virtual Vector3 Position() = 0;  // in the world, like the rotation
    virtual void SetPosition(Vector3 position) = 0;
    virtual Turn Rotation() = 0;
    virtual void SetRotation(const Turn& rotation) = 0;

    // ---- the lens
    virtual float FieldOfView() = 0;  // degrees along the axis
    virtual void SetFieldOfView(float degrees) = 0;
    virtual CameraFOVAxis FOVAxis() = 0;
    virtual void SetFOVAxis(CameraFOVAxis axis) = 0;
    // 1 moves the picture by half the view: down, and to the left.
    virtual float Shift() = 0;
    virtual void SetShift(float shift) = 0;
    virtual float HorizontalShift() = 0;
    virtual void SetHorizontalShift(float shift) = 0;

    // ---- motion
    virtual bool Handheld() = 0;  // it sways a little
    virtual void SetHandheld(bool handheld) = 0;
    virtual void HoldStill(bool /*still*/) {}  // … and stops where it is right now
    // Keeps turning towards the node, or rather a place beside it. None: it stays as it's turned.
    virtual void SetLookAtTarget(Node* target, std::optional<Vector3> customOffset,
                                 LookAtStart start) = 0;

    virtual void SetActive(bool isActive) = 0;
    virtual bool IsActive() = 0;
    // Stands in for the real one in all of the above, until none is set.
    virtual void SetTemporaryCamera(Camera* camera) = 0;
};
