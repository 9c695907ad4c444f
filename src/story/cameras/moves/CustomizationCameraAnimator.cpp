/*
 * Moves the camera between the pose it had when an animator was created and the camera points of
 * things to customize. The animator finds the visualizer by its id, asks the provider for a point,
 * converts the lens's angle and then blends the pose step by step on a fiber. Flying back blends
 * towards the recorded pose, while Release breaks off a running flight. The factory links these
 * flights with sideways slides through a shared shift goal.
 */
#include "CustomizationCameraAnimator.h"

#include "ShiftCameraAnimator.h"
#include "engine/draw/cameras/camera.h"
#include "engine/node/node.h"
#include "foundation/fibers/fiber_animation.h"
#include "story/cameras/ICameraPoint.h"
#include "story/cameras/ILocationCamera.h"
#include "story/cameras/rig/CameraProjectionCalculator.h"
#include "story/customization/core/ICustomizableVisualizer.h"
#include "story/locations/GameObjectId.h"

// Flights back also move the picture sideways, together with a ShiftCameraAnimator. So both must
// take equally long, otherwise the picture jumps.
static constexpr float flightSeconds = ShiftCameraAnimator::ANIMATION_DURATION;

static Curve SmoothFlight() { return Curve::EaseInOut(0, 0, 1, 1); }

CustomizationCameraAnimator::CustomizationCameraAnimator(
    ILocationCamera& camera, const ICustomizableVisualizerRegistry& customizableVisualizerRegistry,
    ICustomizationCameraPointProvider& cameraPointProvider, SnapToFirst snapToFirst,
    std::optional<float> shiftGoal)
    : camera_(camera),
      customizableVisualizerRegistry_(customizableVisualizerRegistry),
      cameraPointProvider_(cameraPointProvider),
      snapToFirst_(snapToFirst == SnapToFirst::Yes),
      initial_(CurrentPose()),
      initialFOVAxis_(camera.FOVAxis()) {
    // While a panel slides the picture, the current shift is only a value on the way. If it slides
    // from 0 to 0.2 and is at 0.05 now, flying back has to end at 0.2, where the slide would have
    // left it.
    if (shiftGoal) initial_.horizontalShift = *shiftGoal;
}

CustomizationCameraAnimator::Pose CustomizationCameraAnimator::CurrentPose() const {
    return {camera_.Position(), camera_.Rotation(), camera_.FieldOfView(), camera_.Shift(),
            camera_.HorizontalShift()};
}

// Keeps the horizontal shift, because panels may be changing it right now.
CustomizationCameraAnimator::Pose CustomizationCameraAnimator::PoseAt(ICameraPoint& point,
                                                                      float fieldOfView) const {
    const Node& node = point.Transform();
    return {node.WorldPosition(), node.WorldRotation(), fieldOfView, point.Lens().shift,
            camera_.HorizontalShift()};
}

void CustomizationCameraAnimator::SetPose(const Pose& pose) {
    camera_.SetPosition(pose.position);
    camera_.SetRotation(pose.rotation);
    camera_.SetFieldOfView(pose.fieldOfView);
    camera_.SetShift(pose.shift);
    camera_.SetHorizontalShift(pose.horizontalShift);
}

// Converts the lens's angle to the axis that the camera uses now.
float CustomizationCameraAnimator::FieldOfViewOf(const CameraLens& lens) const {
    namespace Lens = CameraProjectionCalculator;
    const Camera* const camera = camera_.TryGetCamera();
    const float near = camera ? camera->near : 0.3f;
    const float aspect = camera ? Aspect(camera->GetView().Pixels().Size()) : Lens::IPHONEX_ASPECT;
    return Lens::ConvertFieldOfView(lens.fovAxis, camera_.FOVAxis(), near, lens.fieldOfView,
                                    aspect);
}

// ---------------------------------------------------------------- flights
void CustomizationCameraAnimator::AnimateToCustomizable(const IObjectId& customizable) {
    // Passes the id as a string that the routine keeps by value, so the flight doesn't depend on
    // the object that was passed in.
    animationFiber_.Start(FlyTo(customizable.Id()));
}

void CustomizationCameraAnimator::AnimateToInitial() { animationFiber_.Start(FlyBack()); }

Routine CustomizationCameraAnimator::FlyTo(std::string customizableId) {
    auto* const visualizer = customizableVisualizerRegistry_.TryGetVisualizer(customizableId);
    const Ref<ICameraPoint> point =
        visualizer ? cameraPointProvider_.TryGetCameraPoint(*visualizer) : nullptr;
    // Without a visualizer or a point the camera stays put, and snapToFirst_ keeps its value for
    // the next call.
    if (!point) co_return;
    // Comes before FieldOfViewOf, which converts to the axis that the camera has at that moment.
    camera_.SetFOVAxis(point->Lens().fovAxis);
    const float angle = FieldOfViewOf(point->Lens());
    if (std::exchange(snapToFirst_, false)) {
        SetPose(PoseAt(*point, angle));
        co_return;
    }
    const Pose start = CurrentPose();
    co_yield FiberAnimation::Animate(
        flightSeconds, SmoothFlight(), [this, start, angle, point](float t) {
            if (!point) return;  // its place has been removed
            // Read again at each step, so the flight still arrives if the point's node moves. The
            // angle was converted once, before the start.
            const Pose goal = PoseAt(*point, angle);
            // With t at 0.25, a field of view going from 60 to 40 is at 55.
            SetPose({LerpNoClamp(start.position, goal.position, t),
                     Slerp(start.rotation, goal.rotation, t),
                     LerpNoClamp(start.fieldOfView, goal.fieldOfView, t),
                     LerpNoClamp(start.shift, goal.shift, t), goal.horizontalShift});
        });
}

// Unlike FlyTo, blends the horizontal shift too, so that it ends at the recorded one.
Routine CustomizationCameraAnimator::FlyBack() {
    const Pose start = CurrentPose();
    co_yield FiberAnimation::Animate(flightSeconds, SmoothFlight(), [this, start](float t) {
        SetPose({LerpNoClamp(start.position, initial_.position, t),
                 Slerp(start.rotation, initial_.rotation, t),
                 LerpNoClamp(start.fieldOfView, initial_.fieldOfView, t),
                 LerpNoClamp(start.shift, initial_.shift, t),
                 LerpNoClamp(start.horizontalShift, initial_.horizontalShift, t)});
    });
}

void CustomizationCameraAnimator::Release() {
    // The destructor calls this as well. A second call must not undo what others have done to the
    // camera since the first.
    if (std::exchange(isReleased_, true)) return;
    // Ends the flight first, as its next step would overwrite the pose set below.
    animationFiber_.Terminate();
    SetPose(initial_);
    camera_.SetFOVAxis(initialFOVAxis_);
}

// ---------------------------------------------------------------- where to fly
ICameraPoint* CustomizationCameraPointProviderRegistry::TryGetCameraPoint(
    ICustomizableVisualizer& visualizer) {
    for (ICustomizationCameraPointProvider* const provider : providers_)
        if (ICameraPoint* const point = provider->TryGetCameraPoint(visualizer)) return point;
    return nullptr;
}

ICameraPoint* DefaultCameraPointProvider::TryGetCameraPoint(ICustomizableVisualizer& visualizer) {
    // The cast to a reference throws std::bad_cast if the visualizer isn't a Component. The search
    // is for the interface, so a CameraPointProxy is found as well as a CameraPoint.
    return dynamic_cast<Component&>(visualizer).Owner().FindBelow<ICameraPoint>();
}

// ---------------------------------------------------------------- the factory
std::unique_ptr<ICustomizationCameraAnimator> CustomizationCameraAnimatorFactory::Create(
    SnapToFirst snapToFirst) {
    // Copies the goal as it is now; slides that start later don't change it for this animator.
    return std::make_unique<CustomizationCameraAnimator>(
        camera_, customizableVisualizerRegistry_, cameraPointProvider_, snapToFirst, *shiftGoal_);
}

std::unique_ptr<IShiftCameraAnimator> CustomizationCameraAnimatorFactory::CreateShift(
    ShiftCameraAnimatorMode mode) {
    // Shares the pointer itself, so that a slide can announce its goal to Create.
    return std::make_unique<ShiftCameraAnimator>(mode, rectangleRegistry_, camera_,
                                                 shiftCalculator_, shiftGoal_);
}
