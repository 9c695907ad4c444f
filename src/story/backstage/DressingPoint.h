// Where the camera stands while the player dresses somebody backstage. The place has one node with
// this component and a CameraPoint. The node's position is relative to the person's feet:
//
//   Dressing: { position: [0, 0.8, -2.6], CameraPoint: { … }, DressingPoint: {} }
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/values/vector.h"
#include "story/cameras/moves/ICustomizationCameraPointProvider.h"

class DressingPoint final : public ComponentLifecycleBroadcaster {
public:
    void OnCreated() override;
    ICameraPoint* MoveInFrontOf(const Node& person);

private:
    Vector3 offset_;
};

class DressingPointProvider final : public ICustomizationCameraPointProvider,
                                    ComponentLifecycleHandler<DressingPoint> {
public:
    DressingPointProvider() : ComponentLifecycleHandler(InitializationTiming::EnableDisable) {}
    ICameraPoint* TryGetCameraPoint(ICustomizableVisualizer& visualizer) override;

private:
    void InitializeComponent(DressingPoint& point) override { point_ = &point; }
    void TeardownComponent(DressingPoint& point) override {
        if (point_ == &point) point_ = nullptr;
    }
    DressingPoint* point_ = nullptr;  // the one in the current place
};
