// Gives the location camera its rig, and moves it: to named locations, to things that the player
// customizes, and aside to leave room for views.
#pragma once
#include "CameraLocationRegistry.h"
#include "CustomizationCameraAnimator.h"
#include "CustomizationCameraRectangle.h"
#include "story/cameras/CameraFactory.h"
#include "story/cameras/rig/HandHeldJitter.h"
#include "story/cameras/rig/LookAtTransform.h"

// Applies the setup whenever a jitter component is enabled, not just once when it is created.
class HandHeldJitterHandler final : ComponentLifecycleHandler<HandHeldJitter> {
public:
    explicit HandHeldJitterHandler(const HandHeldJitterSetup& setup)
        : ComponentLifecycleHandler(InitializationTiming::EnableDisable), setup_(setup) {}

private:
    void InitializeComponent(HandHeldJitter& jitter) override { jitter.ApplySetup(setup_); }
    // Kept by reference, so the setup has to outlive this handler.
    const HandHeldJitterSetup& setup_;
};

// Unlike the jitter's setup, the parameters are handed over at creation, not each time the
// component is enabled.
class LookAtTransformLifeCycleHandler final : ComponentLifecycleHandler<LookAtTransform> {
public:
    explicit LookAtTransformLifeCycleHandler(const CameraLookAtParametersAsset& parameters)
        : ComponentLifecycleHandler(InitializationTiming::Creation), parameters_(parameters) {}

private:
    void InitializeComponent(LookAtTransform& lookAt) override {
        lookAt.SetParameters(parameters_);
    }
    const CameraLookAtParametersAsset& parameters_;
};

class CamerasSystem {
public:
    CamerasSystem(ILocationCamera& locationCamera, ICameraFactoryRegistry& cameraFactoryRegistry,
                  ICustomizableVisualizerRegistry& visualizerRegistry);

    CameraLocationRegistry cameraLocationRegistry;

private:
    // Refers to cameraLocationRegistry, so it must stay declared below it. Members are built from
    // top to bottom and destroyed in reverse, so the registry is still there when this one goes.
    CameraLocationHandler locations_{cameraLocationRegistry};
    CameraFactory cameraFactory_;
    HandHeldJitterHandler jitter_;
    LookAtTransformLifeCycleHandler lookAt_;
    CustomizationCameraRectangleShiftCalculator shiftCalculator_;
    CustomizationCameraRectangleController rectangles_;
    DefaultCameraPointProvider defaultProvider_;

public:
    // Holds a plain pointer to defaultProvider_, which therefore stands above it and outlives it.
    CustomizationCameraPointProviderRegistry customizationCameraPointProviderRegistry;

private:
    CameraLocationDynamicCreator dynamicLocations_{cameraLocationRegistry};

public:
    // Keeps references to rectangles_, shiftCalculator_ and the provider registry, so it comes
    // after them.
    CustomizationCameraAnimatorFactory customizationCameraAnimatorFactory;
};
