// The factory that builds the story's cameras, and the events of all of them.
#pragma once
#include "ICameraEventsRegistry.h"
#include "ICameraFactory.h"

class CameraEventsRegistry final : public ICameraEventsRegistry {
public:
    const std::vector<ICameraEvents*>& Cameras() const override { return cameras_; }
    void RegisterCamera(ICameraEvents& cameraEvents) override {
        connections_.push_back(cameraEvents.CameraAppliedLayerMask.Connect(
            [this](int layer, Camera& camera) { CameraAppliedLayerMask.Raise(layer, camera); }));
        cameras_.push_back(&cameraEvents);
    }

private:
    std::vector<ICameraEvents*> cameras_;
    std::vector<Connection> connections_;
};

class CameraFactoryRegistry final : public ICameraFactoryRegistry {
public:
    void Register(ICameraFactory& cameraFactory) override { registeredFactory_ = &cameraFactory; }
    ICameraFactory* TryGetFactory() const override { return registeredFactory_; }

private:
    ICameraFactory* registeredFactory_ = nullptr;
};
