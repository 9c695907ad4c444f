// Calculates projections with a shifted picture, and converts field-of-view angles between the
// sides of the screen.
#pragma once
#include "CameraFOVAxis.h"
#include "engine/draw/view.h"

namespace CameraProjectionCalculator {
inline constexpr float IPHONEX_ASPECT = 2.1653333f;  // used if there is no camera to ask

// Angles are in degrees along the axis, the aspect is width / height.
Projection RecalculatePerspectiveMatrix(float near, float far, float fieldOfView, float aspect,
                                        CameraFOVAxis fovAxis, float shift, float horizontalShift);
float ConvertFieldOfView(CameraFOVAxis oldFovAxis, CameraFOVAxis newFovAxis, float near,
                         float fieldOfView, float aspect);
// The size of the visible area at a distance of nearx2 / 2.
Vector2 GetSize(float fieldOfView, float aspect, float nearx2, CameraFOVAxis fovAxis);
}  // namespace CameraProjectionCalculator
