/*
 * Carries out the records that add a named pose, move the camera to one, or bring it back to the
 * default camera point. A move looks up its goal by id in the registry and does nothing if the id
 * is unknown. Poses from the camera, a location or the point all become a CameraPose, which
 * BlendCamera mixes and SetCameraPose applies. Moves share one fiber, and a counter tells which of
 * them owns it.
 */
#include "CameraActions.h"

#include "engine/node/templates.h"
#include "foundation/fibers/fiber_animation.h"
#include "story/cameras/ILocationCamera.h"
#include "story/cameras/moves/CameraPoint.h"
#include "story/cameras/moves/ICameraLocationRegistry.h"

// ---------------------------------------------------------------- records
void AddCameraLocationActionData::Members(MemberList& m) {
    ActionData::Members(m);
    m("locationId", LocationId);
    m("name", Name);
    m("position", Position);
    m("rotation", Rotation);
    m("fieldOfView", FieldOfView);
    m("fovAxis", FOVAxis);
    m("shift", Shift);
    m("motionType", MotionTypeId);
    m("Default", Default);
}

void MoveCameraActionData::Members(MemberList& m) {
    ParallelActionData::Members(m);
    m("locationId", LocationId);
    m("animate", Animate);
    m("curve", AnimationCurve);
    m("overrideDuration", OverrideDuration);
    m("duration", Duration);
    m("noReset", NoResetOfCameraLookAt);
}

const Curve& CameraActionAnimations::GetAnimationCurve(std::string_view name) const {
    const Curve* const found = FindCurve(animationCurves, name);
    return found ? *found : defaultCurve;
}

// ---------------------------------------------------------------- poses
namespace {
// The parts of a view that can be blended. The axis of the field of view isn't among them, so it
// has to be set separately and changes at once.
struct CameraPose {
    Vector3 position;
    Quaternion rotation;
    float fieldOfView, shift;
};

CameraPose PoseOf(ILocationCamera& camera) {
    return {camera.Position(), camera.Rotation(), camera.FieldOfView(), camera.Shift()};
}

CameraPose PoseOf(const CameraLocationInfo& location) {
    return {location.Position(), location.Rotation(), location.FieldOfView(), location.Shift()};
}

void SetCameraPose(ILocationCamera& camera, const CameraPose& pose) {
    camera.SetPosition(pose.position);
    camera.SetRotation(pose.rotation);
    camera.SetFieldOfView(pose.fieldOfView);
    camera.SetShift(pose.shift);
}

void SetCameraPose(ILocationCamera& camera, const CameraLocationInfo& location) {
    camera.SetFOVAxis(location.FOVAxis());
    SetCameraPose(camera, PoseOf(location));
}

// A curve that overshoots takes the camera beyond its goal, but never turns it too far.
void BlendCamera(ILocationCamera& camera, const CameraPose& from, const CameraPose& to, float t) {
    // With a field of view from 60 to 40 and t = 1.2, this gives 60 + (40 - 60) * 1.2 = 36, which
    // is past the goal.
    SetCameraPose(camera, {from.position + (to.position - from.position) * t,
                           Slerp(from.rotation, to.rotation, t),
                           from.fieldOfView + (to.fieldOfView - from.fieldOfView) * t,
                           from.shift + (to.shift - from.shift) * t});
}

Curve FindCameraCurve(std::string_view name) {
    const auto* const all =
        Templates::Current().FindData<CameraActionAnimations>(CameraActionAnimations::path);
    return all ? all->GetAnimationCurve(name) : Curve();
}
}  // namespace

// ---------------------------------------------------------------- "AddCameraLocation"
Routine AddCameraLocationActionLogic::Run(const AddCameraLocationActionData& data, ActionRun& run) {
    // The point is null if Default isn't set or if there is no default point. What is changed here
    // stays changed after Cleanup, which only takes the location out of the registry.
    if (CameraPoint* const point = data.Default ? defaultCameraPointHandler_.Point() : nullptr) {
        point->Lens().fieldOfView = data.FieldOfView;
        point->Transform().SetWorldPosition(data.Position);
        point->Transform().SetWorldRotation(data.Rotation);
    }
    auto location =
        std::make_shared<CameraLocationInfo>(data.Position, data.Rotation, data.FieldOfView,
                                             data.MotionTypeId, data.FOVAxis, data.Shift);
    // Only a successful add is remembered. Otherwise Cleanup would try to remove a location that
    // this record never added.
    if (locationRegistry_.AddLocation(data.LocationId, location, ""))
        run.State<Added>().location = std::move(location);
    co_return;
}

void AddCameraLocationActionLogic::Cleanup(const AddCameraLocationActionData& data,
                                           ActionRun& run) {
    if (const auto& own = run.State<Added>().location)
        locationRegistry_.RemoveLocationIfSame(data.LocationId, *own);
}

// ---------------------------------------------------------------- "PlaceCamera"
Routine MoveCameraLogic::Run(const MoveCameraActionData& data, ActionRun& run) {
    const auto location = locationRegistry_.TryGetLocation(data.LocationId);
    if (!location) co_return;
    // Set on each move, so a goal without a motion id also ends the sway of the pose before it.
    camera_.SetHandheld(!location->MotionId().empty());
    if (!data.NoResetOfCameraLookAt)
        camera_.SetLookAtTarget(nullptr, std::nullopt, LookAtStart::Smoothly);
    // Ending the old move puts the camera at the old goal. This must come before the new pose is
    // set or the start of the blend is read, or the old goal would overwrite it.
    animation_.Terminate();
    // A later move takes over the fiber and raises the counter. From then on, neither the exit
    // handler nor the loop below may touch the fiber on behalf of this record.
    const int move = ++newestMove_;
    if (!data.Animate || run.isSkipping) {
        SetCameraPose(camera_, *location);
        co_return;
    }
    // The fiber is a manual one, so it only advances through the Step calls in the loop below.
    animation_.Start(Move(&data, location));
    co_yield OnExit([this, move] {
        if (move == newestMove_) animation_.Terminate();
    });
    for (; move == newestMove_ && !animation_.IsTerminated(); co_yield NextStep) animation_.Step();
}

// However this ends, the camera is at its goal.
Routine MoveCameraLogic::Move(const MoveCameraActionData* data,
                              std::shared_ptr<const CameraLocationInfo> location) {
    // Set up before anything can return, so that a move without a duration still reaches its goal.
    co_yield OnExit([this, location] { SetCameraPose(camera_, *location); });
    const Curve curve = FindCameraCurve(data->AnimationCurve);
    // For a curve of 2 seconds and a Duration of 1, this is 1 with OverrideDuration and 2 without
    // it.
    const float seconds = data->OverrideDuration ? data->Duration : curve.Duration();
    if (seconds <= 0) co_return;
    camera_.SetFOVAxis(location->FOVAxis());
    // Both poses are captured once, before the first blend. If the start were read from the camera
    // in each frame, it would drift along with the move.
    co_yield FiberAnimation::Animate(
        seconds, curve, [this, from = PoseOf(camera_), to = PoseOf(*location)](float t) {
            BlendCamera(camera_, from, to, t);
        });
}

// ---------------------------------------------------------------- "ResetCamera"
Routine ResetCameraPositionLogic::Run(const ResetCameraPositionActionData& data, ActionRun&) {
    CameraPoint* const point = defaultCameraPointHandler_.Point();
    if (!point) co_return;
    const CameraLens lens = point->Lens();
    const CameraPose to{point->Transform().WorldPosition(), point->Transform().WorldRotation(),
                        lens.fieldOfView, lens.shift};
    camera_.SetFOVAxis(lens.fovAxis);
    const Curve curve = data.Animate ? FindCameraCurve("") : Curve();
    // The curve is empty without Animate, and also if there is no data for the animations. In both
    // cases the camera jumps.
    if (curve.Empty())
        SetCameraPose(camera_, to);
    else
        co_yield FiberAnimation::Animate(
            curve.Duration(), curve,
            [this, from = PoseOf(camera_), to](float t) { BlendCamera(camera_, from, to, t); });
}
