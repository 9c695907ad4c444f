// The cameras of the game's scenes. Views are drawn in front of them.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

class Camera;

// Put this next to the camera of a scene that views may cover.
class BaseViewCamera : public ComponentLifecycleBroadcaster {
public:
    Camera* VellumCamera() const;
};

struct IBaseViewCameraCollection {
    virtual ~IBaseViewCameraCollection() = default;
    Event<BaseViewCamera*, BaseViewCamera*> TopCameraChanged;  // old and new camera, or null

    virtual BaseViewCamera* TopCamera() const = 0;  // the camera that is drawn first
    virtual void Add(BaseViewCamera& camera) = 0;
    virtual void Remove(BaseViewCamera& camera) = 0;
};

class BaseViewCameraCollection : public IBaseViewCameraCollection {
public:
    BaseViewCamera* TopCamera() const override { return topCamera_.Get(); }
    void Add(BaseViewCamera& camera) override;
    void Remove(BaseViewCamera& camera) override;

private:
    void CheckTopCamera();

    std::vector<BaseViewCamera*> cameras_;  // in the order in which they are drawn
    Ref<BaseViewCamera> topCamera_;
};

// Adds the cameras to the collection while they are switched on.
class BaseViewCameraController : ComponentLifecycleHandler<BaseViewCamera> {
public:
    explicit BaseViewCameraController(IBaseViewCameraCollection& cameras)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable), cameras_(cameras) {}

private:
    void InitializeComponent(BaseViewCamera& camera) override { cameras_.Add(camera); }
    void TeardownComponent(BaseViewCamera& camera) override { cameras_.Remove(camera); }

    IBaseViewCameraCollection& cameras_;
};
