// Locations to which scenes move the camera. Each has an id.
#pragma once
#include "foundation/values/quaternion.h"
#include "story/cameras/rig/CameraFOVAxis.h"

#include <memory>
#include <string>

// A camera's position, rotation and lens.
class CameraLocationInfo {
public:
    CameraLocationInfo(Vector3 position, const Quaternion& rotation, float fov,
                       std::string motionId, CameraFOVAxis fovAxis, float shift)
        : position_(position),
          rotation_(rotation),
          fieldOfView_(fov),
          motionId_(std::move(motionId)),
          fovAxis_(fovAxis),
          shift_(shift) {}
    virtual ~CameraLocationInfo() = default;

    virtual Vector3 Position() const { return position_; }  // in world space, like the rotation
    virtual Quaternion Rotation() const { return rotation_; }
    virtual float FieldOfView() const { return fieldOfView_; }
    const std::string& MotionId() const { return motionId_; }  // not empty: the camera sways
    virtual CameraFOVAxis FOVAxis() const { return fovAxis_; }
    virtual float Shift() const { return shift_; }

private:
    const Vector3 position_;
    const Quaternion rotation_;
    const float fieldOfView_;
    const std::string motionId_;
    const CameraFOVAxis fovAxis_;
    const float shift_;
};

struct ICameraLocationRegistry {
    virtual ~ICameraLocationRegistry() = default;
    // If the id is taken, returns false and logs an error with the name; the first location stays.
    virtual bool AddLocation(const std::string& id,
                             std::shared_ptr<const CameraLocationInfo> cameraLocation,
                             std::string_view name) = 0;
    virtual void RemoveLocation(const std::string& id) = 0;
    virtual std::shared_ptr<const CameraLocationInfo> TryGetLocation(
        const std::string& id) const = 0;

    // Does nothing if the id belongs to another location now.
    void RemoveLocationIfSame(const std::string& id, const CameraLocationInfo& own) {
        if (TryGetLocation(id).get() == &own) RemoveLocation(id);
    }
};
