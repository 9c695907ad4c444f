/*
 * Keeps the list of points and tells each area of a view where those points appear in its own
 * coordinates. The handler makes one controller for each area and steps them together once a
 * frame. A step projects the points through the location's camera and the view's camera, compares
 * the result with what was last reported, and raises PointMoved only for real changes. Until the
 * view is on the stack and has a camera, a step does nothing.
 */
#include "SpatialPoints.h"

#include "engine/draw/cameras/camera.h"
#include "foundation/text/format.h"
#include "foundation/time/clock.h"
#include "story/cameras/ILocationCamera.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <stdexcept>

void SpatialPointController::InitializeComponent(SpatialPoint& point) {
    // Added before the event, so that a listener that reads Points() already finds the new point.
    // TeardownComponent likewise removes the point first.
    points_.push_back(&point);
    PointAdded.Raise(point);
}

void SpatialPointController::TeardownComponent(SpatialPoint& point) {
    std::erase(points_, &point);
    PointRemoved.Raise(point);
}

// ---------------------------------------------------------------- one area
static bool IsAlmostEqual(float a, float b) {
    constexpr float smallest = std::numeric_limits<float>::denorm_min();
    // The tolerance is a millionth of the larger value: at 1000 it is 0.001, so 1000 and 1000.0005
    // count as equal. The tiny second limit matters for 0 and 0, where the first is 0 and "less
    // than" would fail.
    return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 8 * smallest);
}

static bool IsAlmostEqual(Vector3 a, Vector3 b) {
    return IsAlmostEqual(a.x, b.x) && IsAlmostEqual(a.y, b.y) && IsAlmostEqual(a.z, b.z);
}

SpatialPointProjectionAreaController::SpatialPointProjectionAreaController(
    SpatialPointProjectionArea& projectionArea, ILocationCamera& locationCamera,
    ISpatialPointController& spatialPointController, const IViewStack& globalViewStack)
    : projectionArea_(projectionArea),
      locationCamera_(locationCamera),
      spatialPointController_(spatialPointController),
      globalViewStack_(globalViewStack),
      pointAdded_(spatialPointController.PointAdded.Connect(
          [this](SpatialPoint& point) { PointAdded.Raise(point); })),
      pointRemoved_(spatialPointController.PointRemoved.Connect(
          [this](SpatialPoint& point) { PointRemoved.Raise(point); })) {
    const Node& node = projectionArea.Owner();
    if (!node.FindAbove<IView>(Search::All))
        throw std::runtime_error(Format("Cannot find view for {0}", node.name));
}

void SpatialPointProjectionAreaController::RefreshAll() {
    // With nothing known, the next step treats the points as new and reports each one. If there is
    // no camera yet, that happens in the first step that has one.
    projectedPositions_.clear();
    Step();
}

void SpatialPointProjectionAreaController::Step() {
    const Camera* const uiCamera = FindUiCamera();
    if (!uiCamera) return;
    std::erase_if(projectedPositions_, [](const Projected& known) { return !known.point; });
    const std::vector<SpatialPoint*>& points = Points();
    // By index, with the size read again each time, because a listener of PointMoved may add or
    // remove points and so invalidate iterators.
    for (std::size_t i = 0; i < points.size(); ++i) UpdateProjection(*points[i], *uiCamera);
}

// The camera of the view that contains the area. If views are nested, only the outer one is on the
// stack. Null until it is.
Camera* SpatialPointProjectionAreaController::FindUiCamera() {
    // Stops at the first view that yields a camera, and doesn't climb at all while the one found
    // earlier still exists.
    for (Node* node = &projectionArea_.Owner(); node && !uiCamera_; node = node->Parent()) {
        const IView* const view = node->Find<IView>();
        const auto layer = view ? globalViewStack_.FindLayer(*view) : nullptr;
        if (layer && layer->GetCamera()) uiCamera_ = layer->GetCamera()->VellumCamera();
    }
    return uiCamera_.Get();
}

void SpatialPointProjectionAreaController::UpdateProjection(SpatialPoint& point,
                                                            const Camera& uiCamera) {
    const Vector3 position = Project(point.Owner().WorldPosition(), uiCamera);
    const auto known = std::ranges::find(projectedPositions_, Ref(point), &Projected::point);
    // A small change is not stored, so slow drift adds up against the last reported position. At x
    // = 100 the tolerance is 0.0001: moving by 0.00004 a frame is reported in the third frame.
    if (known == projectedPositions_.end())
        projectedPositions_.push_back({point, position});
    else if (IsAlmostEqual(known->position, position))
        return;
    else
        known->position = position;
    PointMoved.Raise(point, position);
}

Vector3 SpatialPointProjectionAreaController::Project(Vector3 place, const Camera& uiCamera) const {
    const Vector3 seen = locationCamera_.WorldToViewportPoint(place);
    const Vector3 onView = uiCamera.ViewportToWorld({seen.x, seen.y, 0});
    const Vector3 onArea = projectionArea_.Owner().WorldMatrix().Inverse()(onView);
    // The third value is a side, not a distance. A point seen at z = 12 gives 1, and one at z = -3
    // gives -1, so a change of distance alone isn't reported, but a change of sign is.
    return {onArea.x, onArea.y, seen.z >= 0 ? 1.0f : -1.0f};
}

// ---------------------------------------------------------------- all areas
void SpatialPointProjectionAreaHandler::InitializeComponent(SpatialPointProjectionArea& area) {
    // The controller's connections capture its address, so it is allocated on its own and stays
    // put when the vector grows.
    areas_.push_back({&area,
                      std::make_unique<SpatialPointProjectionAreaController>(
                          area, locationCamera_, spatialPointController_, globalViewStack_),
                      area.LateUpdated.Connect([this] { StepAll(); })});
}

void SpatialPointProjectionAreaHandler::TeardownComponent(SpatialPointProjectionArea& area) {
    std::erase_if(areas_, [&area](const Area& known) { return known.area == &area; });
}

ISpatialPointProjectionAreaController* SpatialPointProjectionAreaHandler::GetController(
    const SpatialPointProjectionArea& projectionArea) const {
    const auto found = std::ranges::find(areas_, &projectionArea, &Area::area);
    return found == areas_.end() ? nullptr : found->controller.get();
}

// Runs once a frame, when the first area reports the end of the frame.
void SpatialPointProjectionAreaHandler::StepAll() {
    // With three areas in frame 120, the first call finds an older number and steps all three. The
    // other two calls find 120 and return.
    if (std::exchange(lastFrame_, frameClock.frame) == frameClock.frame) return;
    for (std::size_t i = 0; i < areas_.size(); ++i) areas_[i].controller->Step();
}
