// Marks where cameras should stand in a place.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "story/cameras/ICameraPoint.h"

class CameraPoint final : public Component, public ICameraPoint {
public:
    void Members(MemberList& m) override;
    CameraLens& Lens() override { return lens_; }
    Node& Transform() override { return Owner(); }

private:
    CameraLens lens_;
};

// Refers to a camera point on another node.
class CameraPointProxy final : public Component, public ICameraPoint {
public:
    void Members(MemberList& m) override { m("proxy", proxy_); }
    CameraLens& Lens() override { return proxy_->Lens(); }
    Node& Transform() override { return proxy_->Transform(); }

private:
    Ref<CameraPoint> proxy_;
};

// Marks the camera point on its node as the default, to which the record "ResetCamera" moves the
// camera.
class DefaultCameraPoint final : public ComponentLifecycleBroadcaster {};

class DefaultCameraPointHandler final : ComponentLifecycleHandler<DefaultCameraPoint>,
                                        public IDefaultCameraPointHandler {
public:
    DefaultCameraPointHandler() : ComponentLifecycleHandler(InitializationTiming::EnableDisable) {}
    CameraPoint* Point() const override;

private:
    void InitializeComponent(DefaultCameraPoint& mark) override;
    void TeardownComponent(DefaultCameraPoint& mark) override;

    // Without duplicates, in the order in which they were enabled.
    std::vector<Ref<CameraPoint>> cameraPoints_;
};
