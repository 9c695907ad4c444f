/*
 * Keeps the default camera points in step with their marks as these are enabled and disabled, and
 * picks the first in the list whose node is active.
 */
#include "CameraPoint.h"

#include "engine/node/node.h"

#include <algorithm>

void CameraPoint::Members(MemberList& m) {
    m("fieldOfView", lens_.fieldOfView);
    m("fovAxis", lens_.fovAxis);
    m("shift", lens_.shift);
    m("horizontalShift", lens_.horizontalShift);
}

void DefaultCameraPointHandler::InitializeComponent(DefaultCameraPoint& mark) {
    const Ref<CameraPoint> point = mark.Owner().Find<CameraPoint>();
    if (point && !std::ranges::count(cameraPoints_, point)) cameraPoints_.push_back(point);
}

void DefaultCameraPointHandler::TeardownComponent(DefaultCameraPoint& mark) {
    // Compares nodes, not points, because the point may be destroyed before its mark, and its
    // reference then tests as null.
    std::erase_if(cameraPoints_, [&](const Ref<CameraPoint>& point) {
        const CameraPoint* const remains = point.GetEvenIfDestroyed();
        return !remains || &remains->Owner() == &mark.Owner();
    });
}

CameraPoint* DefaultCameraPointHandler::Point() const {
    for (const Ref<CameraPoint>& point : cameraPoints_)
        if (point && point->Owner().Active()) return point.Get();
    return nullptr;
}
