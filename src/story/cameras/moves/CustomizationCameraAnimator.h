// Flies the camera to whatever the player is about to customize, and back.
#pragma once
#include "ICustomizationCameraAnimatorFactory.h"
#include "ICustomizationCameraPointProvider.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/quaternion.h"
#include "story/cameras/rig/CameraFOVAxis.h"

#include <optional>
#include <vector>

struct CameraLens;
struct ICustomizableVisualizerRegistry;
struct ICustomizationCameraRectangleRegistry;
struct ICustomizationCameraRectangleShiftCalculator;
struct ILocationCamera;

// Doesn't own the camera, the registry or the provider. They have to outlive it, above all the
// camera, which the destructor still moves.
class CustomizationCameraAnimator final : public ICustomizationCameraAnimator {
public:
    CustomizationCameraAnimator(
        ILocationCamera& camera,
        const ICustomizableVisualizerRegistry& customizableVisualizerRegistry,
        ICustomizationCameraPointProvider& cameraPointProvider, SnapToFirst snapToFirst,
        std::optional<float> shiftGoal);  // where the picture is sliding to; empty if it isn't
    ~CustomizationCameraAnimator() override { Release(); }

    void AnimateToCustomizable(const IObjectId& customizable) override;
    void AnimateToInitial() override;
    void Release() override;
    bool IsAnimating() const override { return !animationFiber_.IsTerminated(); }

private:
    // What a flight blends from step to step. The axis of the field of view isn't in here, because
    // it can only be switched, not blended.
    struct Pose {
        Vector3 position;
        Quaternion rotation;
        float fieldOfView, shift, horizontalShift;
    };
    Pose CurrentPose() const;
    Pose PoseAt(ICameraPoint& point, float fieldOfView) const;
    void SetPose(const Pose& pose);
    float FieldOfViewOf(const CameraLens& lens) const;
    Routine FlyTo(std::string customizableId);
    Routine FlyBack();

    ILocationCamera& camera_;
    const ICustomizableVisualizerRegistry& customizableVisualizerRegistry_;
    ICustomizationCameraPointProvider& cameraPointProvider_;
    // True until a first point has been found, if created with SnapToFirst::Yes.
    bool snapToFirst_;
    bool isReleased_ = false;
    // Filled by CurrentPose() in the constructor's initializer list, which reads camera_, so it
    // must stay below that member.
    Pose initial_;
    const CameraFOVAxis initialFOVAxis_;
    // Its routines use this object, which is why the destructor terminates it through Release.
    Fiber animationFiber_;
};

// Is both the list to which providers are added and a provider itself, so an animator deals with a
// single one and needn't know how many there are.
class CustomizationCameraPointProviderRegistry final
    : public ICustomizationCameraPointProviderRegistry,
      public ICustomizationCameraPointProvider {
public:
    void Register(ICustomizationCameraPointProvider& provider) override {
        // Keeps a plain pointer and has no way to remove it, so the provider must live as long as
        // this registry is used.
        providers_.push_back(&provider);
    }
    ICameraPoint* TryGetCameraPoint(ICustomizableVisualizer& visualizer) override;

private:
    std::vector<ICustomizationCameraPointProvider*> providers_;
};

// The first point on the visualizer's node or below.
struct DefaultCameraPointProvider final : ICustomizationCameraPointProvider {
    ICameraPoint* TryGetCameraPoint(ICustomizableVisualizer& visualizer) override;
};

// Makes flights and slides for the same camera, and lets a new flight know where a running slide
// will end.
class CustomizationCameraAnimatorFactory final : public ICustomizationCameraAnimatorFactory {
public:
    CustomizationCameraAnimatorFactory(
        ILocationCamera& camera,
        const ICustomizableVisualizerRegistry& customizableVisualizerRegistry,
        ICustomizationCameraPointProvider& cameraPointProvider,
        ICustomizationCameraRectangleRegistry& rectangleRegistry,
        const ICustomizationCameraRectangleShiftCalculator& shiftCalculator)
        : camera_(camera),
          customizableVisualizerRegistry_(customizableVisualizerRegistry),
          cameraPointProvider_(cameraPointProvider),
          rectangleRegistry_(rectangleRegistry),
          shiftCalculator_(shiftCalculator) {}

    std::unique_ptr<ICustomizationCameraAnimator> Create(SnapToFirst snapToFirst) override;
    std::unique_ptr<IShiftCameraAnimator> CreateShift(ShiftCameraAnimatorMode mode) override;

private:
    ILocationCamera& camera_;
    const ICustomizableVisualizerRegistry& customizableVisualizerRegistry_;
    ICustomizationCameraPointProvider& cameraPointProvider_;
    ICustomizationCameraRectangleRegistry& rectangleRegistry_;
    const ICustomizationCameraRectangleShiftCalculator& shiftCalculator_;
    // Holds a value only while a slide is under way. It is shared because the slide's exit handler
    // also needs it, and so doesn't depend on the factory.
    const std::shared_ptr<std::optional<float>> shiftGoal_ =
        std::make_shared<std::optional<float>>();
};
