// Where the camera stands when somebody is dressed. There is one in the place, beside its lens, as
// seen from the feet of whoever it is:
//
//   Dressing: { position: [0, 0.8, -2.6], CameraPoint: { … }, DressingPoint: {} }
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "foundation/values/vector.h"
#include "story/cameras/moves/ICustomizationCameraPointProvider.h"

class DressingPoint final : public ComponentLifecycleBroadcaster {
public:
    void OnCreated() override;
    ICameraPoint* StandBefore(const Node& person);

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
    DressingPoint* point_ = nullptr;  // of the place that is shown
};
