// Controls the camera that shows the place of the story. If there is no camera, getters return
// default values and setters do nothing.
#pragma once
#include "ILumoraCamera.h"
#include "foundation/values/quaternion.h"
#include "story/cameras/rig/CameraFOVAxis.h"

#include <optional>

enum class LookAtStart { Smoothly, Instantly };

struct ILocationCamera : virtual ILumoraCamera {
    Event<> ValuesChanged;  // raised when the position, the rotation or the lens is set

    // x and y from 0 to 1 across the view, z is the distance. Without a camera, returns its
    // argument.
    virtual Vector3 WorldToViewportPoint(Vector3 worldPosition) = 0;

    virtual Vector3 Position() = 0;  // in world space, like the rotation
    virtual void SetPosition(Vector3 position) = 0;
    virtual Quaternion Rotation() = 0;
    virtual void SetRotation(const Quaternion& rotation) = 0;

    // ---- the lens
    virtual float FieldOfView() = 0;  // degrees along the axis
    virtual void SetFieldOfView(float degrees) = 0;
    virtual CameraFOVAxis FOVAxis() = 0;
    virtual void SetFOVAxis(CameraFOVAxis axis) = 0;
    // Moves the picture down. 1 is half the length that FOVAxis stands for, such as half the view's
    // height.
    virtual float Shift() = 0;
    virtual void SetShift(float shift) = 0;
    // Moves the picture to the left. 1 is half the view's width.
    virtual float HorizontalShift() = 0;
    virtual void SetHorizontalShift(float shift) = 0;

    // ---- motion
    virtual bool Handheld() = 0;  // whether the camera sways a little
    virtual void SetHandheld(bool handheld) = 0;
    virtual void SetHandheldPaused(bool /*still*/) {}  // freezes the swaying, or lets it continue
    // Keeps turning the camera towards the target plus an offset, by default that of
    // CameraLookAtParameters. If target is null, this stops, and the camera keeps its rotation.
    virtual void SetLookAtTarget(Node* target, std::optional<Vector3> customOffset,
                                 LookAtStart start) = 0;

    virtual void SetActive(bool isActive) = 0;
    virtual bool IsActive() = 0;
    // Replaces the real camera in all functions above, except those for swaying. Null ends this.
    virtual void SetTemporaryCamera(Camera* camera) = 0;
};
