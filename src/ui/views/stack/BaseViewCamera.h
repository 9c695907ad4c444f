// The cameras of the game's scenes, in front of which the views stand.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/events/event.h"

class Camera;

// Stands beside the camera of a scene that views may cover.
class BaseViewCamera : public ComponentLifecycleBroadcaster {
public:
    Camera* VellumCamera() const;
};

struct IBaseViewCameraCollection {
    virtual ~IBaseViewCameraCollection() = default;
    Event<BaseViewCamera*, BaseViewCamera*> TopCameraChanged;  // the old one and the new one

    virtual BaseViewCamera* TopCamera() const = 0;  // the one that draws first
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

    std::vector<BaseViewCamera*> cameras_;  // in the order in which they draw
    Ref<BaseViewCamera> topCamera_;
};

// Puts them into the collection while they are switched on.
class BaseViewCameraController : ComponentLifecycleHandler<BaseViewCamera> {
public:
    explicit BaseViewCameraController(IBaseViewCameraCollection& cameras)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable), cameras_(cameras) {}

private:
    void InitializeComponent(BaseViewCamera& camera) override { cameras_.Add(camera); }
    void TeardownComponent(BaseViewCamera& camera) override { cameras_.Remove(camera); }

    IBaseViewCameraCollection& cameras_;
};
