// Camera locations by id: those that scenes add, and camera points of the places that are loaded.
#pragma once
#include "CameraPoint.h"
#include "ICameraLocationRegistry.h"

#include <map>

class CustomizableSelectionAnimator;

class CameraLocationRegistry final : public ICameraLocationRegistry {
public:
    bool AddLocation(const std::string& id,
                     std::shared_ptr<const CameraLocationInfo> cameraLocation,
                     std::string_view name) override;
    void RemoveLocation(const std::string& id) override { locations_.erase(id); }
    std::shared_ptr<const CameraLocationInfo> TryGetLocation(const std::string& id) const override;

private:
    std::map<std::string, std::shared_ptr<const CameraLocationInfo>> locations_;
};

// Follows a camera point. Once the point is destroyed, returns its initial values.
class CameraLocationInfoDynamic final : public CameraLocationInfo {
public:
    explicit CameraLocationInfoDynamic(CameraPoint& cameraPoint);

    Vector3 Position() const override;
    Quaternion Rotation() const override;
    float FieldOfView() const override;
    CameraFOVAxis FOVAxis() const override;
    float Shift() const override;

private:
    const Ref<CameraPoint> cameraPoint_;
};

// Camera locations that belong to components, and are removed together with them.
class ComponentCameraLocations {
public:
    explicit ComponentCameraLocations(ICameraLocationRegistry& registry) : registry_(registry) {}
    void Add(const Component& owner, const std::string& id, CameraPoint& point,
             std::string_view name);
    void Remove(const Component& owner);

private:
    struct Location {
        std::string id;
        std::shared_ptr<const CameraLocationInfo> info;
    };
    ICameraLocationRegistry& registry_;
    std::map<const Component*, Location> locations_;
};

// Turns the camera point on its node into a camera location. The node also needs a GameObjectId.
class CameraLocation final : public ComponentLifecycleBroadcaster {};

class CameraLocationHandler final : ComponentLifecycleHandler<CameraLocation> {
public:
    explicit CameraLocationHandler(ICameraLocationRegistry& locationRegistry)
        : ComponentLifecycleHandler(InitializationTiming::Creation), locations_(locationRegistry) {}

private:
    void InitializeComponent(CameraLocation& mark) override;
    void TeardownComponent(CameraLocation& mark) override { locations_.Remove(mark); }

    ComponentCameraLocations locations_;
};

// Adds the camera point below each CustomizableSelectionAnimator, with the id of its prop.
class CameraLocationDynamicCreator final
    : ComponentLifecycleHandler<CustomizableSelectionAnimator> {
public:
    explicit CameraLocationDynamicCreator(ICameraLocationRegistry& cameraLocationRegistry)
        : ComponentLifecycleHandler(InitializationTiming::Creation),
          locations_(cameraLocationRegistry) {}

private:
    void InitializeComponent(CustomizableSelectionAnimator& animator) override;
    void TeardownComponent(CustomizableSelectionAnimator& animator) override;

    ComponentCameraLocations locations_;
};
